import type * as phone from './pageColors';

export const setPageColors: typeof phone.setPageColors = ({
  colorScheme,
  barColor,
  backgroundColor,
}) => {
  const { style } = document.documentElement;
  // Colors the scroll bars and form controls.
  style.colorScheme = colorScheme;
  style.backgroundColor = backgroundColor;
  // Colors the toolbars of mobile browsers.
  getThemeColorTag().content = barColor;
};

function getThemeColorTag(): HTMLMetaElement {
  const existing = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]');
  if (existing) return existing;
  const created = document.createElement('meta');
  created.name = 'theme-color';
  document.head.append(created);
  return created;
}

({ setPageColors }) satisfies typeof phone;
