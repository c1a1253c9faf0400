/** The colors of a scene. Every palette works with every scene. */
export type Palette = {
  /** From top to horizon. */
  sky: readonly [string, string, string];
  /** The color of light sources and highlights. */
  light: string;
  /** Layers from the horizon to the foreground. */
  far: string;
  middle: string;
  /**
   * The layers get darker toward the viewer: in each palette `far` is the lightest and `near` the
   * darkest. Water fades through all three in this order.
   */
  near: string;
  /** Accent colors. */
  warm: string;
  /**
   * Must be a six-digit hex color, like `warm` and `light`: scenes append two alpha digits to
   * these, so '#4f8fae' becomes '#4f8fae00' for a transparent edge. A color name or a short hex
   * value would break there.
   */
  cool: string;
  /** Walls and other bright surfaces indoors. */
  wall: string;
  /**
   * Makes `drawSky` paint stars instead of clouds. Leaving it out means day.
   */
  night?: boolean;
};

/**
 * The tuple type guarantees at least one palette, so that `canvas.pick(...palettes)` in
 * `renderScene` has something to choose from.
 */
export const palettes: [Palette, ...Palette[]] = [
  {
    sky: ['#5b7fb4', '#f2b8a0', '#ffe3c2'],
    light: '#fff4d6',
    far: '#b98f9f',
    middle: '#6f6489',
    near: '#35385c',
    warm: '#f07c5a',
    cool: '#4f8fae',
    wall: '#f6e3d6',
  },
  {
    sky: ['#3f8fd2', '#8cc6ee', '#e3f4fb'],
    light: '#fffbe6',
    far: '#93bcd3',
    middle: '#4f8aa8',
    near: '#1f4d6b',
    warm: '#f6a33c',
    cool: '#2f9c95',
    wall: '#e6f0f4',
  },
  {
    sky: ['#2b9aa8', '#8fd6cf', '#f3f1d8'],
    light: '#fff8dc',
    far: '#8cc0b4',
    middle: '#3f8d84',
    near: '#17494d',
    warm: '#ef6f53',
    cool: '#3576a8',
    wall: '#e9f0e4',
  },
  {
    sky: ['#e08a3c', '#f7c06a', '#fdebc0'],
    light: '#fffbe8',
    far: '#d79a5d',
    middle: '#9c5f41',
    near: '#4d2f33',
    warm: '#d9482f',
    cool: '#3f7f86',
    wall: '#f8ead0',
  },
  {
    sky: ['#3b2f6b', '#b4577f', '#f9a66c'],
    light: '#ffe9b8',
    far: '#8d5580',
    middle: '#573d70',
    near: '#261f45',
    warm: '#ff8552',
    cool: '#5f8fd0',
    wall: '#efd9d6',
  },
  {
    sky: ['#0d1b3d', '#1f3a6b', '#4a6fa0'],
    light: '#ffeeb0',
    far: '#37588a',
    middle: '#1f3560',
    near: '#0b1530',
    warm: '#ffb347',
    cool: '#55c1d9',
    wall: '#cfd9e8',
    night: true,
  },
  {
    sky: ['#8aa0a6', '#c3d0cf', '#eef0e8'],
    light: '#ffffff',
    far: '#a9babb',
    middle: '#6c8586',
    near: '#344b50',
    warm: '#cf6a4b',
    cool: '#4c7f93',
    wall: '#eceee8',
  },
  {
    sky: ['#1c2b59', '#5a4a8c', '#e58fa0'],
    light: '#ffdcc0',
    far: '#7a6299',
    middle: '#433c74',
    near: '#171b3e',
    warm: '#ff6f6f',
    cool: '#58b4c9',
    wall: '#e8dcea',
    night: true,
  },
];
