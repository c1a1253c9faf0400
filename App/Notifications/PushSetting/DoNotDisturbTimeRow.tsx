/*
 * Shows one end of the do-not-disturb period as a row with its label and time, and holds the
 * dialog that changes it. The row keeps no state: the parent decides whether the picker is open
 * and receives the picked time.
 */
import { Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { os } from '@/Platform/os';
import type { HourOfDay } from '@/Settings';
import { Colors } from '@/Themes/Colors';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { HourPickerModal } from './HourPickerModal';

type Props = {
  label: string;
  time: HourOfDay;
  isPickerOpen: boolean;
  onPress: () => void;
  onClose: () => void;
  onPickTime: (time: HourOfDay) => void;
};

/**
 * The rest props, isPickerOpen, onClose and onPickTime, go to the dialog unchanged.
 */
export function DoNotDisturbTimeRow({ label, time, onPress, ...pickerProps }: Props) {
  const style = useThemeStyle(styles);
  // Only full hours can be set, so the minutes are fixed: 9 and 'pm' give "9:00 PM".
  const value = `${time.hours}:00 ${time.timePeriod.toUpperCase()}`;
  return (
    <View>
      <Button label={`${label} ${value}`} onPress={onPress} style={style.row}>
        <Text allowFontScaling={false} style={style.label}>
          {label}
        </Text>
        <Text allowFontScaling={false} style={style.value}>
          {value}
        </Text>
      </Button>
      <HourPickerModal initialTime={time} {...pickerProps} />
    </View>
  );
}

/**
 * On iOS the label and the value stand side by side. On other systems the row is higher and the
 * value is below the label.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  row: {
    // Aligns the text with the labels of other settings.
    paddingLeft: Metrics.mediumSpace + Metrics.largeSpace,
    paddingRight: Metrics.mediumSpace,
    backgroundColor: colors.background,
    ...(os === 'ios'
      ? { height: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' }
      : { height: 72, justifyContent: 'center' }),
  },
  label: { ...style.h3, marginRight: 10 },
  value: { ...style.p1, fontSize: 16, textAlign: 'left', color: Colors.grey400 },
}));
