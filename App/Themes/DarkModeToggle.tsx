/*
 * Shows a small button that floats above the bottom left of its container. A press dispatches the
 * action from `darkModeSlot`, so this component doesn't depend on the code that stores the
 * setting. The label and colors come from the current theme.
 */
import { Text, TouchableHighlight, View } from 'react-native';
import { isNativeSystemDarkMode } from '@/Platform/Display/systemDarkMode';
import { useDispatch } from '@/Store/hooks';
import { darkModeSlot } from './darkModeSlot';
import { Metrics } from './Metrics';
import { StyleFactory } from './StyleFactory';
import { useTheme } from './ThemeContext';

/** Lets testers toggle the app's dark mode setting on any screen. */
export function DarkModeToggle() {
  const dispatch = useDispatch();
  const { theme, style } = useTheme(styles);
  // With a system dark mode, the label names the current theme. Otherwise it names the opposite
  // one, so the light theme shows "Switch to dark mode".
  const label = isNativeSystemDarkMode
    ? `Use system setting: ${theme.name}`
    : `Switch to ${theme.getValue({ light: 'dark', dark: 'light' })} mode`;
  return (
    <View style={style.container}>
      <TouchableHighlight
        accessibilityRole="button"
        style={style.button}
        onPress={() => dispatch(darkModeSlot.get().toggleDarkMode())}
      >
        <Text style={style.label}>{label}</Text>
      </TouchableHighlight>
    </View>
  );
}

/**
 * The colors are the reverse of the theme, so the button stands out from the screen.
 */
const styles = StyleFactory.createStyle(({ getValue }) => ({
  container: {
    position: 'absolute',
    left: 8,
    bottom: Metrics.bottomSafeAreaPadding + 50,
    backgroundColor: getValue({ light: 'rgba(100,11,25,0.83)', dark: 'rgba(248,229,219,0.83)' }),
  },
  button: { padding: 8 },
  label: { fontSize: 11, color: getValue({ light: 'white', dark: 'black' }) },
}));
