/*
 * Renders a receipt of fixed size from the props of a modal. The display values go through
 * `parseReceipt`, where they are optional with an empty text or no icon as default, while the
 * confirm handler is taken from the props directly. The component doesn't close itself: pressing
 * the button only calls `onConfirmButtonPress`, so whoever supplies that handler decides what
 * follows.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { fields, optional, ParseError, type Parser, text } from '@/Backend/parsers';
import { Button } from '@/Components/Button';
import type { ModalProps } from '@/Components/Modal/ModalRedux';
import { useTranslate } from '@/I18n/translator';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { Colors } from '@/Themes/Colors';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';

/** The modal type for `openModalRequest()`. */
export const TRANSACTION_SUCCESS_MODAL = 'transactionSuccessModal';

/**
 * Accepts the two forms of an image source: a number, which is what React Native's `require`
 * yields for a bundled image, and an object. `typeof null` is 'object', so null has to be excluded
 * explicitly. Only the outer type is checked: 5 and `{ uri: 'a' }` pass, while 'a' and null throw.
 */
const image: Parser<BundledImage> = (value) => {
  if (typeof value === 'number' || (typeof value === 'object' && value !== null)) return value;
  throw new ParseError('is not an image');
};

const optionalText = optional(text, '');
/**
 * Time and amount are parsed as text and shown as they come, so the caller has to format them,
 * including any unit or sign.
 */
const parseReceipt = fields({
  icon: optional(image, undefined),
  createdAt: optionalText,
  merchantName: optionalText,
  transactionId: optionalText,
  amount: optionalText,
});

type Props = { modalProps: ModalProps & { onConfirmButtonPress: () => void } };

/** The receipt of a points transaction. Only its button closes it. */
export function TransactionSuccessModal({ modalProps }: Props) {
  const t = useTranslate();
  const { icon, createdAt, merchantName, transactionId, amount } = parseReceipt(modalProps);
  const { onConfirmButtonPress } = modalProps;
  return (
    <View style={styles.box}>
      <Image source={icon} style={styles.icon} />
      <Text style={styles.title}>{t('modal.transactionSuccessModal.great')}</Text>
      <Text style={styles.subtitle}>{t('modal.transactionSuccessModal.transactionFinished')}</Text>
      <View style={styles.details}>
        <View style={styles.merchant}>
          <Text allowFontScaling={false} style={styles.small}>
            {createdAt}
          </Text>
          <Text allowFontScaling={false} numberOfLines={1} style={styles.name}>
            {merchantName}
          </Text>
        </View>
        <View style={styles.transaction}>
          <Text allowFontScaling={false} style={[styles.small, styles.right]}>
            {transactionId}
          </Text>
          <Text allowFontScaling={false} style={[styles.amount, styles.right]}>
            {amount}
          </Text>
        </View>
      </View>
      <Button
        label={t('modal.transactionSuccessModal.confirm')}
        style={styles.button}
        onPress={onConfirmButtonPress}
      >
        <Text style={styles.buttonText}>{t('modal.transactionSuccessModal.confirm')}</Text>
      </Button>
    </View>
  );
}

/**
 * Spread first in the text styles, so that later entries win: `title` replaces the typeface with
 * the one from its second spread.
 */
const font = { ...getTypefaceStyle('PingFangSC-Regular'), color: Colors.grey100 };

/**
 * The widths add up to the 300 of the box: the icon takes 150 with 75 on either side. The details
 * row has 240 left between its margins of 30, of which `transaction` takes 120 and `merchant` the
 * remaining 120. Change one of them and the others have to follow.
 */
const styles = StyleSheet.create({
  box: {
    width: 300,
    height: 450,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: Colors.white,
  },
  icon: { width: 150, height: 150, marginTop: 30, marginHorizontal: 75 },
  title: { ...font, ...getTypefaceStyle('PingFangSC-Semibold'), fontSize: 26, textAlign: 'center' },
  subtitle: { ...font, marginTop: 10, fontSize: 14, textAlign: 'center' },
  details: { flexDirection: 'row', marginTop: 96, marginHorizontal: 30 },
  merchant: { flex: 1 },
  transaction: { width: 120 },
  small: { ...font, fontSize: 12, lineHeight: 16 },
  name: { ...font, ...getTypefaceStyle('PingFangSC-Medium'), fontSize: 16, lineHeight: 24 },
  amount: { ...font, fontSize: 16, lineHeight: 24 },
  right: { textAlign: 'right' },
  button: {
    height: 50,
    marginTop: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.border,
  },
  buttonText: { ...font, fontSize: 18, color: Colors.blue500 },
});
