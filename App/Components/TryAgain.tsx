/*
 * Shows a centered text that is one large button; `reason` chooses the translated text, and the
 * caller decides in `onPress` what to load again.
 */
import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { useTexts } from '@/I18n/translator';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Button } from './Button';

type Props = {
  reason?: 'errorHappenRetry' | 'networkIssue';
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
};

/** In the place of what could not be loaded; a tap asks for it again. */
export function TryAgain({ reason = 'errorHappenRetry', onPress, style: own }: Props) {
  const text = useTexts()(reason);
  return (
    <Button label={text} onPress={onPress} style={[styles.page, own]}>
      <Text allowFontScaling={false} style={styles.text}>
        {text}
      </Text>
    </Button>
  );
}

/**
 * The button grows to fill a taller parent, and keeps a height of 160 where the parent gives it
 * none.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, minHeight: 160, alignItems: 'center', justifyContent: 'center' },
  text: { ...CommonStyles.display11BlankPageTxt, marginTop: 10 },
});
