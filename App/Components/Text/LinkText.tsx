import { Text, type TextProps, View } from 'react-native';
import { os } from '@/Platform/os';

/**
 * A pressable text for lists. On iOS, the text is wrapped in a `View`, because VoiceOver would press a `Text`
 * at its old position after scrolling.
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
