import type { SwitchProps } from 'react-native';
import { isNativeSystemDarkMode } from '@/Platform/Display/systemDarkMode';
import { Switch } from '@/Platform/Input/Switch';
import { useTheme } from './ThemeContext';

/** A `Switch`. On systems without dark mode, the track gets its color from the app's theme. */
export function ThemedSwitch({ label, ...props }: SwitchProps & { label: string }) {
  const { foreground2 } = useTheme().theme.colors;
  const track = isNativeSystemDarkMode
    ? undefined
    : { trackColor: { false: foreground2 }, ios_backgroundColor: foreground2 };
  return <Switch accessibilityLabel={label} {...props} {...track} />;
}
