/*
 * Puts its children in a scroll view with the toasts after it, and keeps both above the keyboard
 * with one margin on the view around them.
 */
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useKeyboardHeight } from '@/Platform/Input/keyboard';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** A scrollable screen for text fields. It ends above the keyboard. */
export function FormScreen({ children }: { children: ReactNode }) {
  const style = useThemeStyle(styles);
  // The larger value counts, not the sum: with a padding of 34, a keyboard height of 300 gives
  // 300, and a height of 0 gives 34.
  const marginBottom = Math.max(useKeyboardHeight(), Metrics.bottomSafeAreaPadding);
  return (
    <View style={[style.screen, { marginBottom }]}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={style.content}>
        {children}
      </ScrollView>
      <ToastContainer />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  content: { padding: Metrics.mediumSpace },
}));
