/**
 * `highlight` is for text and buttons, `indicator` for bars, badges and spinners.
 * The accent colors in images are set in `scripts/images/`.
 */
const accents = {
  light: {
    highlight: '#F79914',
    indicator: '#F79614',
    indicatorOnVideo: '#F79614CC',
    liked: '#F79612',
  },
  dark: {
    highlight: '#F79914',
    indicator: '#F79614',
    indicatorOnVideo: '#F79614CC',
    liked: '#F79612',
  },
};

export const lightColors = {
  ...accents.light,
  background: '#FFFFFF',
  /** Surfaces above the background: cards, bars and sheets. Their text color is `primaryText`. */
  foreground: '#FBFCFD',
  foreground2: '#EEEEEE',
  foreground3: '#DDDDDD',
  foreground4: '#CCCCCC',
  primaryText: '#1A1E28',
  secondaryText: '#1A1E28AE',
  secondaryText2: '#3C434EAE',
  secondaryText3: 'rgba(0,0,0,0.4)',
  skeletonColor: 'rgba(0,0,0,0.12)',
  divider: '#E6E7E8',
  alert: '#FF495C',
  tabBarInactiveTint: 'rgba(0, 0, 0, 0.78)',
  imageBackground: 'rgb(224, 224, 224)',
  menuRowDivider: 'rgb(226,226,226)',
  toastrBackground: 'rgb(4, 7, 10)',
  link: '#0033ee',
};

export type Palette = Readonly<typeof lightColors>;

export const darkColors: Palette = {
  ...accents.dark,
  background: '#111111',
  foreground: '#222222',
  foreground2: '#333333',
  foreground3: '#444444',
  foreground4: '#555555',
  primaryText: '#FFFFFFE1',
  secondaryText: '#FFFFFFAE',
  secondaryText2: '#FFFFFF7A',
  secondaryText3: 'rgba(255,255,255,0.6)',
  skeletonColor: 'rgba(255,255,255,0.12)',
  divider: '#FFFFFF14',
  alert: '#FF495C',
  tabBarInactiveTint: 'rgba(255, 255, 255, 0.87)',
  imageBackground: 'rgb(47,47,47)',
  menuRowDivider: 'rgb(40,40,40)',
  toastrBackground: '#bbbbbb',
  link: '#5294FF',
};
