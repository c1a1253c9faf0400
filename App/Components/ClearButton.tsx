/*
 * Draws a small icon in a `Button` and passes the press on to its caller. It holds no text, so the
 * field empties only if `onPress` does that.
 */
import { Image, StyleSheet } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { keepKeyboardOpen } from '@/Platform/Input/keyboard';
import { Images } from '@/Themes/Images';
import { Button } from './Button';

/** A button that clears a text field. */
export function ClearButton({ onPress }: { onPress?: () => void }) {
  // `keepKeyboardOpen` is spread last, so its props win over any of the same name above it.
  return (
    <Button
      label={useTranslate()('screenReader.clear')}
      style={styles.area}
      onPress={onPress}
      {...keepKeyboardOpen}
    >
      <Image source={Images.clear} style={styles.icon} />
    </Button>
  );
}

const styles = StyleSheet.create({
  area: {
    width: 28,
    height: 28,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
  },
  icon: { width: 16, height: 16 },
});
