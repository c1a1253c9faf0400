import { Appearance } from 'react-native';
import { os, osVersion } from './os';

export type ColorScheme = 'light' | 'dark';

/** The phone has light and dark of its own, and the app follows: from iOS 13 and Android 10 on. */
export const isNativeSystemDarkMode = Number.parseInt(osVersion, 10) >= (os === 'ios' ? 13 : 29);

const known = (scheme: unknown): ColorScheme => (scheme === 'dark' ? 'dark' : 'light');

export const getColorScheme = (): ColorScheme => known(Appearance.getColorScheme());

export function onColorSchemeChange(listener: (scheme: ColorScheme) => void): () => void {
  const subscription = Appearance.addChangeListener(({ colorScheme }) =>
    listener(known(colorScheme)),
  );
  return () => subscription.remove();
}
