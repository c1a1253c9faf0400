import { useEffect, useEffectEvent } from 'react';
import { Image, Text, View } from 'react-native';
import { testProps } from '@/Components/testProps';
import { useTexts } from '@/I18n/translator';
import type { Level } from '@/Navigation/state';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { useNavigation } from '@/Navigation/useNavigation';
import { onBackButton } from '@/Platform/backButton';
import type { Picture } from '@/Platform/pictures';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { typeface } from '@/Themes/typeface';
import { WideButton } from '../WideButton';

type Props = {
  success: boolean;
  /** A name of `Images`; servers may say it, and one that is unknown shows nothing. */
  headerTextIcon?: string;
  headerText: string;
  /** The amount, or why there was none. */
  headerAmountText?: string;
  tipsText: string;
  /** The stack of a result that lies over its scanner: both close together. */
  backRoute?: Partial<Level> | null;
};

/** How a transaction ended, and the way out of it, which Android's back button takes as well. */
export function TransactionResultView({
  success,
  headerTextIcon,
  headerText,
  headerAmountText,
  tipsText,
  backRoute,
}: Props) {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const { back } = useNavigation();
  const isSeen = useIsScreenSeen();
  const handleBack = () => back(backRoute?.routes?.at(-2)?.key);

  const pressBack = useEffectEvent(() => {
    if (isSeen) handleBack();
    return isSeen;
  });
  useEffect(() => onBackButton(() => pressBack()), []);

  const icon = pictureNamed(headerTextIcon);
  return (
    <View style={style.page}>
      <View style={style.header}>
        {icon !== undefined && <Image source={icon} style={style.icon} />}
        <Text style={style.headerText}>{headerText}</Text>
      </View>
      <Text
        style={[style.amount, success ? style.success : style.failure]}
        {...testProps('transactionResult-amount')}
      >
        {headerAmountText}
      </Text>
      <View style={style.rule} />
      <Text style={style.tips}>{tipsText}</Text>
      <WideButton text={t('complete')} onPress={handleBack} />
    </View>
  );
}

function pictureNamed(name = ''): Picture | undefined {
  const [, picture] = Object.entries(Images).find(([key]) => key === name) ?? [];
  const isGroup = typeof picture === 'object' && !('uri' in picture);
  return isGroup ? undefined : picture;
}

const width = Metrics.screenWidth - 30;

const styles = StyleFactory.createStyle(({ colors, getValue }) => ({
  page: { flex: 1, alignItems: 'center', backgroundColor: colors.background },
  header: { flexDirection: 'row', maxWidth: width, marginTop: 15 },
  icon: { width: 28, height: 28, marginRight: 10 },
  headerText: {
    flexShrink: 1,
    marginTop: 6,
    fontSize: 18,
    color: getValue({ light: 'rgb(104, 105, 111)', dark: colors.secondaryText }),
  },
  amount: { maxWidth: width, marginTop: 15, textAlign: 'center' },
  success: { fontSize: 22, color: getValue({ light: 'black', dark: colors.primaryText }) },
  failure: { ...typeface('PingFangHK-Medium'), fontSize: 23, color: 'rgb(255, 56, 36)' },
  rule: {
    width,
    height: 1,
    marginVertical: 20,
    backgroundColor: getValue({ light: 'rgb(230, 233, 235)', dark: colors.divider }),
  },
  tips: {
    width,
    color: getValue({ light: 'rgb(142, 143, 152)', dark: colors.secondaryText2 }),
  },
}));
