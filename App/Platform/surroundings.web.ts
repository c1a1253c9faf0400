/*
 * Passes the app's colours to the browser through the root element's style and the `theme-color`
 * tag.
 */
import type * as phone from './surroundings';

export const colorSurroundings: typeof phone.colorSurroundings = ({ scheme, bars, ground }) => {
  const { style } = document.documentElement;
  // Scroll bars and form controls.
  style.colorScheme = scheme;
  style.backgroundColor = ground;
  // The browser's own bars on a phone.
  themeColor().content = bars;
};

function themeColor(): HTMLMetaElement {
  const held = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]');
  // A tag made by an earlier call is found here, so repeated calls don't add a second.
  if (held) return held;
  const made = document.createElement('meta');
  made.name = 'theme-color';
  document.head.append(made);
  return made;
}

({ colorSurroundings }) satisfies typeof phone;
