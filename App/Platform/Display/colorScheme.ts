import { Appearance } from 'react-native';

export type ColorScheme = 'light' | 'dark';

const known = (scheme: unknown): ColorScheme => (scheme === 'dark' ? 'dark' : 'light');

export const getColorScheme = (): ColorScheme => known(Appearance.getColorScheme());

export function onColorSchemeChange(listener: (scheme: ColorScheme) => void): () => void {
  const subscription = Appearance.addChangeListener(({ colorScheme }) =>
    listener(known(colorScheme)),
  );
  return () => subscription.remove();
}
