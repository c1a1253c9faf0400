import { Text, type TextProps, View } from 'react-native';
import { os } from '@/Platform/os';

/**
 * A pressable text for lists. On iOS, a `View` wraps the text: VoiceOver presses a `Text` at the position
 * where it first read the text, even if the user has scrolled since.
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
