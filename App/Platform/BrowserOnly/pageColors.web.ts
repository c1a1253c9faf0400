import type * as phone from './pageColors';

export const setPageColors: typeof phone.setPageColors = ({
  colorScheme,
  barColor,
  backgroundColor,
}) => {
  const { style } = document.documentElement;
  // Scroll bars and form controls.
  style.colorScheme = colorScheme;
  style.backgroundColor = backgroundColor;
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

({ setPageColors }) satisfies typeof phone;
