/*
 * Draws the amount form: a text field, the earlier amounts as buttons in rows of three, and a
 * confirm button. It keeps no input of its own: typed text and tapped amounts both go to the
 * parent through `onChangeText` and return as `value`. Confirming works from the button or the
 * keyboard, and both call the same handler.
 */
import { Image, ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { useKeyboardHeight } from '@/Platform/Input/keyboard';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { WideButton } from '../WideButton';

type Props = {
  value: string;
  /** Called with the entered amount, or with an amount from the history that the user has tapped. */
  onChangeText: (text: string) => void;
  /**
   * Called by the confirm button and also when the keyboard submits. The latter happens even if
   * `isAmountValid` is false, so the handler must check the amount itself.
   */
  onPress: () => void;
  /**
   * Enables the confirm button; it does not block submitting from the keyboard.
   */
  isAmountValid: boolean;
  /**
   * The amounts must differ from each other because they serve as React keys. An empty list hides
   * the heading and the clear button as well.
   */
  historyArray: readonly string[];
  onClearButtonPress: () => void;
};

/** An input for the number of points, and buttons with the amounts that were entered before. */
export function PointAmountForm({
  value,
  onChangeText,
  onPress,
  isAmountValid,
  historyArray,
  onClearButtonPress,
}: Props) {
  const t = useTranslate();
  // With "handled", a tap on a button works at once while the keyboard is open, instead of merely
  // closing it. The bottom padding equals the keyboard height, so the confirm button can be
  // scrolled into view above it.
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{ paddingTop: 20, paddingBottom: useKeyboardHeight() }}
    >
      <AmountField value={value} onChangeText={onChangeText} onSubmitEditing={onPress} />
      {historyArray.length > 0 && (
        <>
          <View style={styles.heading}>
            <Text style={styles.headingText}>{t('selectPoints')}:</Text>
            <Button label={t('screenReader.clear')} onPress={onClearButtonPress}>
              <Image source={Images.rubbishBin} style={styles.bin} />
            </Button>
          </View>
          <View style={styles.history}>
            {historyArray.map((amount) => (
              <PointHistoryButton key={amount} text={amount} onPress={onChangeText} />
            ))}
          </View>
        </>
      )}
      <WideButton
        text={t('confirmAmount')}
        disabled={!isAmountValid}
        style={styles.confirm}
        onPress={onPress}
      />
    </ScrollView>
  );
}

/**
 * These names must match the props of `TextInput`, since `AmountField` spreads them onto it
 * unchanged.
 */
type FieldProps = {
  value: string;
  onChangeText: (text: string) => void;
  onSubmitEditing: () => void;
};

function AmountField(props: FieldProps) {
  const t = useTranslate();
  return (
    <View style={styles.field}>
      <TextInput
        accessibilityLabel={t('pointAmount')}
        autoFocus
        keyboardType="number-pad"
        maxLength={30}
        placeholder={t('pointAmount')}
        placeholderTextColor={Colors.silver1}
        underlineColorAndroid="transparent"
        style={styles.amount}
        {...props}
      />
      <Text style={CommonStyles.btn20CellToggle}>{t('point')}</Text>
    </View>
  );
}

type HistoryButtonProps = { text: string; onPress: (text: string) => void };

/**
 * Passes its own text to `onPress`, so a tapped amount takes the same path as a typed one.
 */
function PointHistoryButton({ text, onPress }: HistoryButtonProps) {
  return (
    <Button label={text} style={styles.historyButton} onPress={() => onPress(text)}>
      <Text allowFontScaling={false} numberOfLines={1} style={CommonStyles.btn14GhostBtnPrimary}>
        {text}
      </Text>
    </Button>
  );
}

const HORIZONTAL_MARGIN = 15;
/**
 * The 54 subtracted from this width below is the space between and around three buttons: 2 × 9 for
 * the margins of the row and 6 × 6 for those of the buttons. A width of 400 gives 346 / 3, rounded
 * down to 115. The outer margins add up to 9 + 6 = 15, which aligns the buttons with
 * `HORIZONTAL_MARGIN`, so change these numbers together.
 */
const { screenWidth } = Metrics;

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 44,
    paddingHorizontal: HORIZONTAL_MARGIN,
    backgroundColor: Colors.background,
  },
  amount: { ...CommonStyles.display05CellTxtPrimary, flex: 1, height: 44, paddingVertical: 0 },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 20,
    marginHorizontal: HORIZONTAL_MARGIN,
  },
  headingText: { ...CommonStyles.tip2DescriptionDim, color: Colors.steel3 },
  bin: { width: 24, height: 24 },
  history: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: 9 },
  historyButton: {
    // Round down, otherwise three buttons may not fit into a row.
    width: Math.floor((screenWidth - 54) / 3),
    height: 50,
    marginTop: 10,
    marginHorizontal: 6,
    paddingHorizontal: 5,
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 5,
    borderColor: Colors.blue500,
  },
  confirm: { marginTop: 20 },
});
