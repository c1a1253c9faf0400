/*
 * Draws a banner whose picture, text and button share one block. It holds no state and does no
 * tracking of its own: a tap goes straight to the handler passed in.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';

type Props = { text: string; label: string; openSignIn: () => void };

/** Asks users who aren't members to sign in. Its props are the result of `useMembershipPrompt()`. */
export function SignInPrompt({ text, label, openSignIn }: Props) {
  return (
    <View style={styles.block}>
      <Image source={Images.notiCenterLoginPromptBackground} style={styles.background} />
      <Text allowFontScaling={false} style={styles.text}>
        {text}
      </Text>
      <Button label={label} style={styles.button} onPress={openSignIn}>
        <Text allowFontScaling={false} style={styles.buttonText}>
          {label}
        </Text>
      </Button>
    </View>
  );
}

/**
 * Text and button are absolute, so they lie over the picture: the button covers 48 to 80 of the
 * block's 96. `alignItems` still centres them, and `overflow` cuts the picture's sides when the
 * block is narrower than 369.
 */
const styles = StyleSheet.create({
  block: {
    height: 96,
    marginVertical: 7,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  background: { width: 369, height: 90 },
  text: { ...CommonStyles.h3Bold, position: 'absolute', top: 16, fontSize: 14 },
  button: {
    position: 'absolute',
    top: 48,
    width: 123,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 2,
    backgroundColor: Colors.blue500,
  },
  buttonText: { ...CommonStyles.p2, color: Colors.white },
});
