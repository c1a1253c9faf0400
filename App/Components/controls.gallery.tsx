/*
 * Maps names to ready-made elements that show controls in their various states next to each other.
 * Most samples are fixed: their values are constants and their handlers do nothing. Small
 * components wrap the samples that need state or hooks. The record is built when the module loads,
 * so the texts that it gets from t() are looked up at that time.
 */
import { type ReactNode, useState } from 'react';
import { Text, View } from 'react-native';
import { t } from '@/I18n/translator';
import { useDispatch } from '@/Store/hooks';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { lightColors } from '@/Themes/palettes';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { ThemedSwitch } from '@/Themes/ThemedSwitch';
import { ClearableTextInput } from './ClearableTextInput';
import { BackIconButton } from './Header/BackIconButton';
import { HeaderLeftButton } from './Header/HeaderLeftButton';
import { NavBarTextButton } from './Header/NavBarTextButton';
import { LowerShadow, UpperShadow } from './Header/Shadows';
import { ListLoadingFooter } from './Loading/ListLoadingFooter';
import { MenuRow } from './MenuRow/MenuRow';
import { RippleEffectButton } from './RippleEffectButton';
import { ShareButton } from './Share/ShareButton';
import { Countdown } from './Text/Countdown';
import { formattedTextViewParser } from './Text/FormattedTextUtils';
import { UnderlineTextInput } from './UnderlineTextInput';

/**
 * For samples that take a handler but need no effect.
 */
const noop = () => undefined;
/**
 * Spread into each share button, so that the samples differ only in their loading state and label.
 */
const shared = { url: 'https://vornix.localhost', title: 'Vornix' };
/**
 * Takes its color from the light palette directly, so it stays the same when the theme changes.
 */
const highlighted = { ...getTypefaceStyle('PingFangSC-Regular'), color: lightColors.indicator };
/**
 * Without `as const`, 'row' and 'center' would widen to string, which the style types don't
 * accept.
 */
const row = { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 } as const;

/**
 * Holds the switch's value, because MenuRow gets it as a prop and reports changes through a
 * callback. With a constant, as in the disabled autoplay row, the sample could not be flipped.
 */
function SwitchRow() {
  const [isOn, setOn] = useState(true);
  return (
    <MenuRow
      label="推送通知"
      subLabel="重要新闻，第一时间知道"
      rightComponent="switch"
      switchValue={isOn}
      onSwitchValueChange={setOn}
    />
  );
}

/**
 * Owns the text of the field: typing and clearing both end in setInput. It starts with a name so
 * that there is something to clear at once.
 */
function NicknameField() {
  const [input, setInput] = useState('林远');
  return (
    <ClearableTextInput
      input={input}
      hint="昵称"
      handleTextChange={setInput}
      handleClearPress={() => setInput('')}
    />
  );
}

/**
 * Has to be a component, because useDispatch and useThemeStyle are hooks and the record below is
 * built outside of any render. The parser gets dispatch along with the text. One sample opens a
 * color tag and never closes it, to show what becomes of unfinished markup.
 */
function TextWithMarkup({ text }: { text: string }) {
  const dispatch = useDispatch();
  return <Text style={useThemeStyle(styles).text}>{formattedTextViewParser(text, dispatch)}</Text>;
}

/**
 * Some samples are chosen for their length: the e-mail address and the device number compete with
 * their labels for width, and the last setting row has to wrap on a narrow phone without pushing
 * out its arrow. The form fields get isFocused, isError and isPending as constants, so their
 * underlines show these states whatever the real focus is. The first form field has no `value` and
 * keeps what is typed; the others go back to 123456.
 */
export const controls: Record<string, ReactNode> = {
  'setting rows': (
    <>
      <MenuRow label="关于我们" leftIcon={Images.icoAboutUs} onPressRow={noop} isTopItem />
      <MenuRow label="我的收藏" showRedDot rightComponent="arrow" onPressRow={noop} />
      <MenuRow label="手机" rightComponent="arrowWithLabel" rightLabel="未绑定" onPressRow={noop} />
      <MenuRow label="版本" rightComponent="label" rightLabel="1.0.0" isDisabled />
      <MenuRow
        label="邮箱"
        rightComponent="arrowWithLabel"
        rightLabel="a-very-long-name.of-a-reader@vornix.example"
        onPressRow={noop}
      />
      <MenuRow
        label="设备编号"
        rightComponent="label"
        rightLabel="7d1c6a52-0f3e-4b7b-9a35-2f6f0c1d8e90"
        selectable
      />
      <SwitchRow />
      <MenuRow label="自动播放" rightComponent="switch" switchValue={false} isDisabled />
      <MenuRow
        label="一行很长的文字，长到一台窄的手机上要换行才放得下，右边的箭头也不能被挤走"
        rightComponent="arrow"
        isBottomItem
      />
    </>
  ),
  'header buttons': (
    <View style={row}>
      <BackIconButton handlePress={noop} />
      <HeaderLeftButton label={t('cancel')} iconSource={Images.icoCloseBar} onPress={noop} />
      <NavBarTextButton text="保存" handlePressed={noop} />
      <NavBarTextButton text="保存" nickNameIsEmpty handlePressed={noop} />
      <NavBarTextButton text="保存" isLoading />
    </View>
  ),
  'share buttons, a ripple button': (
    <View style={row}>
      <ShareButton {...shared} />
      <ShareButton {...shared} isFetching />
      <ShareButton {...shared} label={t('share')} labelStyle={highlighted} />
      <RippleEffectButton label={t('confirm')} onPress={noop}>
        <Text style={highlighted}>{t('confirm')}</Text>
      </RippleEffectButton>
    </View>
  ),
  'header shadows': (
    <>
      <LowerShadow />
      <UpperShadow containerStyle={{ height: 40 }}>{null}</UpperShadow>
    </>
  ),
  'switch, field': (
    <>
      <View style={row}>
        <ThemedSwitch label="开" value />
        <ThemedSwitch label="关" value={false} />
      </View>
      <NicknameField />
      <ClearableTextInput hint="昵称" />
    </>
  ),
  'form fields: idle, focused, error, pending': (
    <View style={{ padding: 12, gap: 12 }}>
      <UnderlineTextInput placeholder="验证码" />
      <UnderlineTextInput value="123456" isFocused hasClearButton />
      <UnderlineTextInput value="123456" isFocused isError />
      <UnderlineTextInput value="123456" isPending />
    </View>
  ),
  'texts with markup': (
    <>
      <TextWithMarkup text={t('bindPhoneReminder')} />
      <TextWithMarkup text="<fm-clr:#ff3824>未写完的标记" />
    </>
  ),
  countdown: (
    <View style={row}>
      <Countdown count={60} message="resendVerificationCodeCountdownMessage" />
    </View>
  ),
  'loading footer': <ListLoadingFooter />,
};

/**
 * The shared text style is spread first, so that the alignment and padding given here win over its
 * own.
 */
const styles = StyleFactory.createStyle(({ style }) => ({
  text: { ...style.p1, textAlign: 'left', padding: 12 },
}));
