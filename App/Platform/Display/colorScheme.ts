import { Appearance } from 'react-native';

export type ColorScheme = 'light' | 'dark';

const toColorScheme = (scheme: unknown): ColorScheme => (scheme === 'dark' ? 'dark' : 'light');

export const getColorScheme = (): ColorScheme => toColorScheme(Appearance.getColorScheme());

export function onColorSchemeChange(listener: (scheme: ColorScheme) => void): () => void {
  const subscription = Appearance.addChangeListener(({ colorScheme }) =>
    listener(toColorScheme(colorScheme)),
  );
  return () => subscription.remove();
}
