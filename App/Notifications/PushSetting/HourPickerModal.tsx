/*
 * Lets the user choose an hour and am or pm on two wheels, and reports the choice only on
 * confirmation. The wheels change a local draft, so the parent's time stays as it is while the
 * user scrolls. Cancel, the back action and Confirm all end in onClose, and the parent then sets
 * isPickerOpen to false.
 */
import { useState } from 'react';
import { StatusBar, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { ModalBox } from '@/Components/ModalBox';
import { useTranslate } from '@/I18n/translator';
import { systemFont } from '@/Platform/Display/font';
import type { HourOfDay } from '@/Settings';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { WheelPicker } from './WheelPicker';

type Props = {
  initialTime: HourOfDay;
  isPickerOpen: boolean;
  onClose: () => void;
  /**
   * Called only by the confirm button, with both parts of the time.
   */
  onPickTime: (time: HourOfDay) => void;
};

/**
 * The hours 1 to 12 of a 12-hour clock. There is no 0, and the period tells the two halves of the
 * day apart.
 */
const HOURS = Array.from({ length: 12 }, (_, index) => index + 1);
/**
 * The const assertion keeps the literal types 'am' and 'pm', which a plain string array would
 * lose.
 */
const PERIODS = ['am', 'pm'] as const;

/** A dialog to select an hour. Keeps the selected hour if the user cancels and opens the dialog again. */
export function HourPickerModal({ initialTime, isPickerOpen, onClose, onPickTime }: Props) {
  const t = useTranslate();
  // Reads initialTime only on the first render, so the draft outlasts closing the dialog. Each
  // wheel replaces its own part and copies the other from the previous state: turning 9 pm to 10
  // keeps pm.
  const [time, setTime] = useState(initialTime);

  return (
    <ModalBox isOpen={isPickerOpen} onBack={onClose} isInsideScreen>
      <StatusBar barStyle="light-content" />
      <View style={styles.box}>
        <Text style={styles.title}>{t('setTime')}</Text>
        <View style={styles.wheels}>
          <WheelPicker
            items={HOURS}
            value={time.hours}
            onChange={(hours) => setTime((previous) => ({ ...previous, hours }))}
            isCyclic
          />
          <WheelPicker
            items={PERIODS}
            value={time.timePeriod}
            onChange={(timePeriod) => setTime((previous) => ({ ...previous, timePeriod }))}
          />
        </View>
        <View style={styles.buttons}>
          <Button label={t('cancel')} onPress={onClose}>
            <Text style={styles.cancel}>{t('cancel')}</Text>
          </Button>
          <Button
            label={t('confirm')}
            onPress={() => {
              // Reports the time before closing, so the parent has the new value when the dialog
              // goes away.
              onPickTime(time);
              onClose();
            }}
          >
            <Text style={styles.confirm}>{t('confirm')}</Text>
          </Button>
        </View>
      </View>
    </ModalBox>
  );
}

// The dialog is white in dark mode too.
const styles = StyleSheet.create({
  box: { width: 300, height: 320, padding: 25, elevation: 30, backgroundColor: Colors.white },
  title: { ...CommonStyles.header01NavTitleA, textAlign: 'left' },
  wheels: { flexDirection: 'row', justifyContent: 'center', height: 150, marginTop: 20 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', marginTop: 30 },
  cancel: { ...systemFont, marginRight: 40, fontSize: 18, color: Colors.vx_cancel_bg },
  confirm: { ...getTypefaceStyle('NotoSansCJKtc'), fontSize: 18, color: Colors.vx_submit_bg },
});
