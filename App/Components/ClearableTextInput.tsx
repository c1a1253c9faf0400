import { Image, type KeyboardTypeOptions, StyleSheet, TextInput, View } from 'react-native';
import { useTexts } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { Button } from './Button';

type Props = {
  /** The text shown; its owner changes it. */
  input?: string;
  hint?: string;
  keyboardType?: KeyboardTypeOptions;
  maxLength?: number;
  handleTextChange?: (text: string) => void;
  handleClearPress?: () => void;
};

/** A text field of one line with a button that clears it. */
export function ClearableTextInput({
  input = '',
  hint = '',
  keyboardType,
  maxLength,
  handleTextChange,
  handleClearPress,
}: Props) {
  const t = useTexts();
  return (
    <View style={styles.container}>
      <TextInput
        accessibilityLabel={hint}
        style={styles.input}
        value={input}
        placeholder={hint}
        placeholderTextColor={Colors.silver1}
        keyboardType={keyboardType}
        maxLength={maxLength}
        onChangeText={handleTextChange}
        autoCorrect={false}
        underlineColorAndroid="transparent"
      />
      <Button label={t('screenReader.clear')} style={styles.clear} onPress={handleClearPress}>
        <Image source={Images.clear} />
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { height: 44, flexDirection: 'row', alignItems: 'center', backgroundColor: '#ffffff' },
  input: {
    width: Metrics.screenWidth - 100,
    paddingHorizontal: 12,
    textAlign: 'left',
    color: Colors.black1,
  },
  clear: { position: 'absolute', right: 12 },
});
