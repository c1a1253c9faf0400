import { Text, type TextProps, View } from 'react-native';
import { os } from '@/Platform/os';

/**
 * A pressable text for lists. VoiceOver presses a `Text` at the position where it first read it, even if the
 * user has scrolled since. It finds a `View` at its current position, so iOS gets one around the text.
 */
export function LinkText({ testID, role = 'link', ...text }: TextProps) {
  const link = { testID, role };
  if (os !== 'ios') return <Text {...link} {...text} />;
  return (
    <View accessible {...link}>
      <Text {...text} />
    </View>
  );
}
