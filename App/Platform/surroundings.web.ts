import type * as phone from './surroundings';

export const colorSurroundings: typeof phone.colorSurroundings = (scheme, barColor) => {
  // Scroll bars, form controls and the empty page.
  document.documentElement.style.colorScheme = scheme;
  // The browser's own bars on a phone.
  themeColor().content = barColor;
};

function themeColor(): HTMLMetaElement {
  const held = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]');
  if (held) return held;
  const made = document.createElement('meta');
  made.name = 'theme-color';
  document.head.append(made);
  return made;
}
