import { Image, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTexts } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';

/** Tells who has no notifications of his own how to get some. */
export function SignInPrompt({ onPress }: { onPress: () => void }) {
  const t = useTexts();
  return (
    <View style={styles.block}>
      <Image source={Images.notiCenterLoginPromptBackground} style={styles.ground} />
      <Text allowFontScaling={false} style={styles.text}>
        {t('notiCenterLoginPrompt')}
      </Text>
      <Button label={t('notiCenterLoginButtonText')} style={styles.button} onPress={onPress}>
        <Text allowFontScaling={false} style={styles.buttonText}>
          {t('notiCenterLoginButtonText')}
        </Text>
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { height: 96, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  ground: { width: 369, height: 90 },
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
