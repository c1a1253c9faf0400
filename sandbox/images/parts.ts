/*
 * Paints the building blocks that scenes are composed of, from skies and ridges to people, trees
 * and rooms. The functions keep no state: they add shapes to the given canvas, and later shapes
 * cover earlier ones. `drawSky` and `drawRoom` fill the whole background and therefore have to
 * come before anything else. For standing things, `foot` is the y of the ground, and the height is
 * subtracted from it because y grows downward.
 */
import { type Canvas, HEIGHT, WIDTH } from './canvas.ts';
import type { Palette } from './palettes.ts';

/**
 * Fills the whole canvas; `horizon` only limits where the light, stars and clouds go. Returns the
 * x of the light, which callers pass to `drawWater` as `shine`.
 */
export function drawSky(canvas: Canvas, palette: Palette, horizon = HEIGHT) {
  canvas.rect(0, 0, WIDTH, HEIGHT, canvas.fade(...palette.sky));
  const x = canvas.between(250, 950);
  const y = canvas.between(0.25, 0.6) * horizon;
  canvas.circle(x, y, 330, canvas.glow(`${palette.light}99`, `${palette.light}00`));
  canvas.circle(x, y, canvas.between(38, 64), palette.light);
  if (palette.night) {
    for (let star = 0; star < 34; star++) {
      canvas.circle(
        canvas.between(0, WIDTH),
        canvas.between(0, horizon * 0.7),
        canvas.between(1, 2.8),
        '#ffffff',
        { opacity: canvas.between(0.3, 0.9) },
      );
    }
  } else {
    // A fractional start rounds up: 2.3 runs through 2.3, 1.3 and 0.3 and gives three clouds.
    for (let cloud = canvas.between(1, 4); cloud > 0; cloud--) {
      drawCloud(canvas, canvas.between(0, WIDTH), canvas.between(60, horizon * 0.5));
    }
  }
  return x;
}

function drawCloud(canvas: Canvas, x: number, wantedY: number) {
  // The tallest puff rises 16 + 58 = 74 units above y at size 1, which explains the limit below: y
  // is then at least 150 and the top of the cloud at least 76.
  const size = canvas.between(0.6, 1.5);
  // Keep the whole cloud visible in images cropped to 16:9.
  const y = Math.max(wantedY, 76 + 74 * size);
  const opacity = canvas.between(0.35, 0.75);
  const puffs = [
    [-90, 6, 44],
    [-40, -16, 58],
    [26, -6, 50],
    [84, 8, 38],
  ] as const;
  const tops = puffs.map(([dx, dy, radius]) => {
    const [left, right] = [x + (dx - radius) * size, x + (dx + radius) * size];
    const [middle, round] = [y + dy * size, radius * size];
    return `M${left} ${middle}A${round} ${round} 0 0 1 ${right} ${middle}V${y + 24 * size}H${left}Z`;
  });
  // One path for all puffs gives them a common opacity. As separate shapes, their overlaps would
  // look denser.
  canvas.path(tops.join(''), '#ffffff', { opacity });
}

/** A ridge of hills or mountains. */
export function drawRidge(
  canvas: Canvas,
  top: number,
  height: number,
  fill: string,
  peaks = canvas.between(3, 6),
) {
  const steps = 24;
  const [first, second] = [canvas.between(0, 6), canvas.between(0, 6)];
  const points = Array.from({ length: steps + 1 }, (_, at) => {
    const turn = (at / steps) * Math.PI * peaks;
    // The weights add up to 1, so `lift` stays between -1 and 1 and the outline within `height` of
    // `top`: 720 and 26 give 694 to 746.
    const lift = Math.sin(turn + first) * 0.6 + Math.sin(turn * 2.3 + second) * 0.4;
    return [(at / steps) * WIDTH, top - lift * height] as const;
  });
  let outline = `M0 ${HEIGHT}`;
  points.forEach(([x, y], at) => {
    const [beforeX, beforeY] = points[at - 1] ?? [x, y];
    // Both control points lie halfway across, each at the height of its own end. The curve is
    // therefore level at every point, and the pieces join without corners.
    const half = (beforeX + x) / 2;
    outline += at ? `C${half} ${beforeY} ${half} ${y} ${x} ${y}` : `L${x} ${y}`;
  });
  canvas.path(`${outline}V${HEIGHT}Z`, fill);
}

/** A mountain with a snow-covered summit. */
export function drawPeak(canvas: Canvas, x: number, foot: number, size: number, fill: string) {
  const lean = canvas.between(-0.15, 0.15) * size;
  const top = foot - size;
  canvas.shape(
    [
      [x - size, foot],
      [x + lean, top],
      [x + size, foot],
    ],
    fill,
  );
  // Gives the x on a slope after a share of the descent; share 1 is the foot, x - size. A snow
  // point lies on the edge if its y uses the same share, as with 0.27. A smaller share, like 0.13
  // at height 0.25, makes a notch inside the slope.
  const left = (share: number) => x + lean - (size + lean) * share;
  const right = (share: number) => x + lean + (size - lean) * share;
  canvas.shape(
    [
      [x + lean, top],
      [right(0.3), top + size * 0.3],
      [right(0.14), top + size * 0.24],
      [x + lean * 0.8, top + size * 0.36],
      [left(0.13), top + size * 0.25],
      [left(0.27), top + size * 0.27],
    ],
    '#ffffff',
    { opacity: 0.85 },
  );
  canvas.shape(
    [
      [x + lean, top],
      [x + size, foot],
      [x + size * 0.15, foot],
    ],
    '#000000',
    { opacity: 0.1 },
  );
}

export function drawBuilding(
  canvas: Canvas,
  x: number,
  foot: number,
  width: number,
  height: number,
  fill: string,
  window?: string,
) {
  canvas.rect(x, foot - height, width, height, fill, 2);
  // Three equal ranges choose between an antenna, a raised roof and a flat one.
  const roof = canvas.between(0, 3);
  if (roof > 2) canvas.rect(x + width * 0.45, foot - height - 34, 4, 36, fill);
  else if (roof > 1) canvas.rect(x + width * 0.2, foot - height - 14, width * 0.6, 16, fill, 2);
  if (!window) return;
  const columns = Math.max(2, Math.floor(width / 26));
  for (let row = foot - height + 20; row < foot - 16; row += 30) {
    let lit = '';
    for (let column = 0; column < columns; column++) {
      // Lit windows of a row are collected in one path; a dark row adds no shape.
      if (canvas.chance(0.6)) lit += `M${x + (width * (column + 0.3)) / columns} ${row}h10v14h-10z`;
    }
    if (lit) canvas.path(lit, window, { opacity: 0.75 });
  }
}

export function drawWater(canvas: Canvas, top: number, palette: Palette, shine: number) {
  canvas.rect(0, top, WIDTH, HEIGHT - top, canvas.fade(palette.far, palette.middle, palette.near));
  for (let row = 0; row < 16; row++) {
    // Squaring the depth crowds the streaks near the horizon and spreads them toward the viewer:
    // at 0.5, a streak is only a quarter of the way down, plus 12. Streaks also get thicker and
    // fainter.
    const depth = row / 16;
    const reach = 40 + depth * 170;
    const length = canvas.between(30, 90 + depth * 160);
    canvas.rect(
      shine + canvas.between(-reach, reach) - length / 2,
      top + 12 + depth * depth * (HEIGHT - top),
      length,
      3 + depth * 5,
      palette.light,
      4,
      { opacity: 0.65 - depth * 0.4 },
    );
  }
}

/** A distant person. `size` is the height. */
export function drawPerson(canvas: Canvas, x: number, foot: number, size: number, fill: string) {
  // The figure is ten units high: the head is centered at 9 with radius 1. `step` moves both feet
  // outward equally.
  const unit = size / 10;
  canvas.circle(x, foot - unit * 9, unit, fill);
  const [left, step] = [x - unit * 1.35, canvas.between(0.1, 0.9) * unit];
  canvas.path(
    `M${left} ${foot - unit * 4.2}v${-unit * 2}q0 ${-unit * 1.5} ${unit * 1.35} ${-unit * 1.5}t${
      unit * 1.35
    } ${unit * 1.5}v${unit * 2}l${-unit * 0.3} ${unit * 0.3}l${step} ${unit * 3.9}h${-unit * 0.9}l${
      -step - unit * 0.15
    } ${-unit * 3.2}l${-step - unit * 0.15} ${unit * 3.2}h${-unit * 0.9}l${step} ${-unit * 3.9}z`,
    fill,
  );
}

export function drawCrowd(
  canvas: Canvas,
  foot: number,
  size: number,
  ...colors: [string, ...string[]]
) {
  for (let x = canvas.between(-20, 40); x < WIDTH; x += size * canvas.between(0.45, 1.1)) {
    drawPerson(
      canvas,
      x,
      foot + canvas.between(0, 24),
      size * canvas.between(0.85, 1.1),
      canvas.pick(...colors),
    );
  }
}

export function drawLeafTree(canvas: Canvas, x: number, foot: number, size: number, fill: string) {
  canvas.rect(x - size * 0.04, foot - size * 0.5, size * 0.08, size * 0.5, '#5a4238');
  canvas.circle(x, foot - size * 0.68, size * 0.3, fill);
  canvas.circle(x - size * 0.2, foot - size * 0.5, size * 0.22, fill);
  canvas.circle(x + size * 0.2, foot - size * 0.52, size * 0.23, fill);
  canvas.circle(x + size * 0.08, foot - size * 0.74, size * 0.16, '#ffffff', { opacity: 0.12 });
}

export function drawPine(canvas: Canvas, x: number, foot: number, size: number, fill: string) {
  // `width` is half the width of a tier, and all values are shares of `size`. Each tier starts
  // above the lower edge of the previous one (0.78 over 0.6, 0.54 over 0.32), so no gaps show.
  const tier = (top: number, width: number, bottom: number) =>
    `M${x} ${foot - size * top}L${x + size * width} ${foot - size * bottom}H${x - size * width}Z`;
  canvas.path(tier(1, 0.14, 0.6) + tier(0.78, 0.2, 0.32) + tier(0.54, 0.26, 0.04), fill);
}

/** The background of indoor scenes: wall, floor and incoming light. */
export function drawRoom(canvas: Canvas, palette: Palette, floor = 610) {
  canvas.rect(0, 0, WIDTH, floor, canvas.fade('#ffffff', palette.wall));
  canvas.rect(0, 0, WIDTH, floor, palette.sky[1], 0, { opacity: 0.28 });
  canvas.rect(0, floor, WIDTH, HEIGHT - floor, canvas.fade(palette.far, palette.middle));
  canvas.rect(0, floor, WIDTH, 8, '#000000', 0, { opacity: 0.08 });
}

export function drawWindow(
  canvas: Canvas,
  palette: Palette,
  x: number,
  y: number,
  width: number,
  height: number,
) {
  canvas.rect(x - 12, y - 12, width + 24, height + 24, '#ffffff', 6);
  canvas.rect(x, y, width, height, canvas.fade(...palette.sky));
  canvas.circle(x + width * 0.68, y + height * 0.34, Math.min(width, height) * 0.12, palette.light);
  canvas.path(
    `M${x} ${y + height * 0.78}q${width * 0.25} ${-height * 0.24} ${width * 0.5} ${-height * 0.04}t${
      width * 0.5
    } ${-height * 0.06}V${y + height}H${x}Z`,
    palette.middle,
  );
  canvas.rect(x + width / 2 - 4, y, 8, height, '#ffffff');
  // The light on the floor starts below the frame and shifts to the right, widening by 70 units on
  // its way down.
  canvas.shape(
    [
      [x, y + height + 12],
      [x + width, y + height + 12],
      [x + width + 190, HEIGHT],
      [x + 120, HEIGHT],
    ],
    palette.light,
    { opacity: 0.16 },
  );
}
