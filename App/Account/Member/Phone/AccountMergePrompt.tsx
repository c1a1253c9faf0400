/*
 * Shows a modal that explains an account merge and passes the user's decision to the caller. The
 * outer component handles opening and the back button, and the panel inside holds the checkbox.
 * Confirming needs a ticked checkbox, and while a request runs all controls are locked, including
 * back. The modal never closes itself: the caller has to change `isOpen` after a cancel or a
 * finished request.
 */
import { useState } from 'react';
import { Image, ScrollView, Text, View } from 'react-native';
import type { DefaultAppConfig } from '@/Backend/DefaultAppConfig';
import { Button } from '@/Components/Button';
import { Spinner } from '@/Components/Loading/Spinner';
import { ModalBox } from '@/Components/ModalBox';
import {
  formattedTextViewParser,
  parseStringWithNewLines,
} from '@/Components/Text/FormattedTextUtils';
import { useTranslate } from '@/I18n/translator';
import { useDispatch } from '@/Store/hooks';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/**
 * The outer component takes these props plus `isOpen` and passes all but `isOpen` on to the panel.
 */
type PanelProps = {
  /** True while the verification code for the merge is being requested. Disables all buttons. */
  isLoading: boolean;
  /**
   * Called by the cancel button and also by the back action of the modal, so it must handle both
   * in the same way.
   */
  onPressCancel: () => void;
  /**
   * Called only after the user has ticked the checkbox. The caller doesn't receive the state of
   * the checkbox and can take the consent as given.
   */
  onPressConfirm: () => void;
  /**
   * Has the shape of the default config, so the caller has to fill in any text that the server's
   * config leaves out.
   */
  accountMergeText: (typeof DefaultAppConfig)['accountMerge']['text'];
};

const { icoPrompt, checkboxTick } = Images.accountMergePopup;

/** Asks the user to merge two accounts. The user has to accept the terms first. */
export const AccountMergePrompt = ({ isOpen, ...panel }: PanelProps & { isOpen: boolean }) => (
  <ModalBox
    isOpen={isOpen}
    onBack={panel.isLoading ? undefined : panel.onPressCancel}
    backdropOpacity={0.4}
    isInsideScreen
  >
    <MergePanel {...panel} />
  </ModalBox>
);

/** The content of the prompt. A separate component, so that the checkbox is cleared each time the prompt opens. */
function MergePanel({ isLoading, onPressCancel, onPressConfirm, accountMergeText }: PanelProps) {
  const t = useTranslate();
  // Needed only for the terms, whose parser takes it as an argument.
  const dispatch = useDispatch();
  const style = useThemeStyle(styles);
  // Starts unticked, so the confirm button is disabled when the panel appears.
  const [isCheckboxChecked, setCheckboxChecked] = useState(false);
  const { promptMerge, TNC, warning, checkbox } = accountMergeText;
  // Both conditions are needed: the checkbox stays ticked during a request, so without `isLoading`
  // a second press could send another one.
  const canConfirm = isCheckboxChecked && !isLoading;
  // The line breaks of the terms are parsed before their formatting, since the second parser takes
  // the result of the first. The texts ignore the system's font size because most of the boxes
  // around them have fixed sizes. During a request, a spinner replaces the text of the confirm
  // button, but its `label` stays.
  return (
    <View style={style.panel}>
      <Image source={icoPrompt} style={style.icon} />
      <Text allowFontScaling={false} style={style.offer}>
        {promptMerge}
      </Text>
      <ScrollView style={style.terms} contentContainerStyle={style.termsContent}>
        <Text allowFontScaling={false} style={style.termsText}>
          {formattedTextViewParser(parseStringWithNewLines(TNC), dispatch)}
        </Text>
      </ScrollView>
      <View style={style.warning}>
        <Text allowFontScaling={false} style={style.star}>
          *
        </Text>
        <Text allowFontScaling={false} style={style.warningText}>
          {warning}
        </Text>
      </View>
      <Button
        label={checkbox}
        accessibilityRole="checkbox"
        aria-checked={isCheckboxChecked}
        disabled={isLoading}
        style={style.agreement}
        onPress={() => setCheckboxChecked(!isCheckboxChecked)}
      >
        <View style={[style.box, isCheckboxChecked && style.ticked]}>
          {isCheckboxChecked && <Image source={checkboxTick} style={style.tick} />}
        </View>
        <Text allowFontScaling={false} style={style.agreementText}>
          {checkbox}
        </Text>
      </Button>
      <View style={style.buttons}>
        <Button
          label={t('accountMerge.cancelMerge')}
          disabled={isLoading}
          style={[style.button, isLoading && style.dimmed]}
          onPress={onPressCancel}
        >
          <Text allowFontScaling={false} style={style.cancel}>
            {t('accountMerge.cancelMerge')}
          </Text>
        </Button>
        <View style={style.divider} />
        <Button
          label={t('accountMerge.confirmMerge')}
          disabled={!canConfirm}
          style={[style.button, !canConfirm && style.dimmed]}
          onPress={onPressConfirm}
        >
          {isLoading ? (
            <Spinner color={Colors.blue500} />
          ) : (
            <Text allowFontScaling={false} style={style.confirm}>
              {t('accountMerge.confirmMerge')}
            </Text>
          )}
        </Button>
      </View>
    </View>
  );
}

/**
 * The panel is 560 high unless the screen is too low: with a screen height of 568 and a bottom
 * padding of 34, the limit is 568 - 2 * 34 = 500. `space-between` spreads the free height between
 * the six rows. The two buttons and the divider fill the width exactly: 159.5 + 1 + 159.5 = 320,
 * so change these numbers together. `flexGrow: 0` keeps the scroll view from growing beyond its
 * height of 157, and longer terms scroll inside it.
 */
const styles = StyleFactory.createStyle(({ colors, style, getValue }) => ({
  panel: {
    width: 320,
    height: 560,
    maxHeight: Metrics.screenHeight - 2 * Metrics.bottomSafeAreaPadding,
    justifyContent: 'space-between',
    alignItems: 'center',
    paddingTop: 16,
    borderRadius: 4,
    backgroundColor: colors.foreground,
  },
  icon: { width: 156, height: 81 },
  offer: { ...style.p2, width: 288, lineHeight: 20, fontWeight: 'bold', textAlign: 'center' },
  terms: {
    flexGrow: 0,
    width: 288,
    height: 157,
    borderWidth: 1,
    borderRadius: 2,
    borderColor: 'rgb(151, 151, 151)',
    backgroundColor: colors.background,
  },
  termsContent: { padding: 8 },
  termsText: style.p3,
  warning: { width: 288, height: 64, flexDirection: 'row' },
  star: { ...style.p3, width: 10, color: 'rgb(255, 73, 92)' },
  warningText: { ...style.p3, flex: 1, textAlign: 'justify', color: colors.secondaryText2 },
  agreement: { width: 288, height: 40, flexDirection: 'row', alignItems: 'center' },
  box: {
    width: 16,
    height: 16,
    marginRight: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.link,
    backgroundColor: colors.background,
  },
  ticked: { backgroundColor: colors.link },
  tick: { width: 12, height: 12 },
  agreementText: { ...style.p3, flex: 1, textAlign: 'justify', color: colors.link },
  buttons: {
    width: '100%',
    height: 53,
    flexDirection: 'row',
    borderTopWidth: 1,
    borderColor: colors.divider,
  },
  button: { width: 159.5, alignItems: 'center', justifyContent: 'center' },
  dimmed: { opacity: 0.48 },
  divider: { width: 1, backgroundColor: colors.divider },
  cancel: { ...style.p1, textAlign: 'center' },
  confirm: {
    ...style.p1,
    textAlign: 'center',
    color: getValue({ light: Colors.blue600, dark: colors.link }),
  },
}));
