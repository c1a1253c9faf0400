import { Text, type TextProps, View } from 'react-native';
import { os } from '@/Platform/os';

/** A pressable text for lists. */
export function LinkText({ testID, role = 'link', ...text }: TextProps) {
  const link = { testID, role };
  if (os !== 'ios') return <Text {...link} {...text} />;
  // Wrap the text in a `View`. VoiceOver would press a `Text` at its old position after scrolling.
  return (
    <View accessible {...link}>
      <Text {...text} />
    </View>
  );
}
