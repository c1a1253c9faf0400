import { Text, type TextProps, View } from 'react-native';
import { os } from '@/Platform/os';

/**
 * A text that opens something and may be scrolled away, in a column. VoiceOver presses a text where it stood when
 * it was first read out, though another may stand there now, but a view where it is: iPhones get one around it.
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
