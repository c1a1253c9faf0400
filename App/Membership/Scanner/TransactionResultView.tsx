import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { testProps } from '@/Components/testProps';
import { useBackButton } from '@/Components/useBackButton';
import { useTranslate } from '@/I18n/translator';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { systemFont } from '@/Platform/Display/font';
import type { BundledImage } from '@/Platform/Media/bundledImages';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { WideButton } from '../WideButton';

type Props = {
  success: boolean;
  /** The name of the icon, a key of `Images`. If the server sends an unknown name, no icon is shown. */
  headerTextIcon?: string;
  headerText: string;
  /** The amount, or why the transaction failed. */
  headerAmountText?: string;
  tipsText: string;
};

/** The result of a transaction. Its button and Android's back button close the screen. */
export function TransactionResultView({
  success,
  headerTextIcon,
  headerText,
  headerAmountText,
  tipsText,
}: Props) {
  const t = useTranslate();
  const { back } = useNavigation();
  const { key } = useScreen();
  // Close only this screen. Without the key, a second press during the closing animation would close the next screen
  // too.
  const handleBack = () => back(key);
  useBackButton(handleBack);

  const icon = findBundledImage(headerTextIcon);
  return (
    // The page can scroll, because the button may not fit on the screen if the font size is large.
    <ScrollView
      style={styles.page}
      contentContainerStyle={styles.content}
      alwaysBounceVertical={false}
    >
      <View style={styles.header}>
        {icon !== undefined && <Image source={icon} style={styles.icon} />}
        <Text style={styles.headerText}>{headerText}</Text>
      </View>
      <Text
        style={[styles.amount, success ? styles.success : styles.failure]}
        {...testProps('transactionResult-amount')}
      >
        {headerAmountText}
      </Text>
      <View style={styles.rule} />
      <Text style={styles.tips}>{tipsText}</Text>
      <WideButton text={t('complete')} onPress={handleBack} />
    </ScrollView>
  );
}

function findBundledImage(name = ''): BundledImage | undefined {
  const [, image] = Object.entries(Images).find(([key]) => key === name) ?? [];
  const isGroup = typeof image === 'object' && !('uri' in image);
  return isGroup ? undefined : image;
}

const width = Metrics.screenWidth - 30;

const styles = StyleSheet.create({
  page: { backgroundColor: 'white' },
  content: { alignItems: 'center', paddingBottom: 15 + Metrics.bottomSafeAreaPadding },
  header: { flexDirection: 'row', maxWidth: width, marginTop: 15 },
  icon: { width: 28, height: 28, marginRight: 10 },
  headerText: {
    ...systemFont,
    flexShrink: 1,
    marginTop: 2,
    fontSize: 18,
    lineHeight: 24,
    color: 'rgb(104, 105, 111)',
  },
  amount: { maxWidth: width, marginTop: 15, textAlign: 'center' },
  success: { ...systemFont, fontSize: 22, color: 'black' },
  failure: { ...getTypefaceStyle('PingFangHK-Medium'), fontSize: 23, color: 'rgb(255, 56, 36)' },
  rule: {
    width,
    height: 1,
    marginVertical: 20,
    backgroundColor: 'rgb(230, 233, 235)',
  },
  tips: {
    width,
    color: 'rgb(142, 143, 152)',
  },
});
