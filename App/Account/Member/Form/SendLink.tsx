import { useState } from 'react';
import { Text } from 'react-native';
import { AppConstants } from '@/Backend/AppConstants';
import { Countdown } from '@/Components/Text/Countdown';
import { useOnChangeToTrue } from '@/Components/useOnChangeToTrue';
import { type CountTextKey, type PlainTextKey, useTranslate } from '@/I18n/translator';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = {
  label: PlainTextKey;
  /** Counts the seconds until another one can be sent. */
  pause: CountTextKey;
  /** One is on its way when the screen opens. */
  isSent?: boolean;
  /** The last one was not sent: another can be at once. */
  hasFailed: boolean;
  onPress: () => void;
  testID?: string;
};

/** Has a message sent to the member, and then none for a while. */
export function SendLink({ label, pause, isSent = false, hasFailed, onPress, testID }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const [isPaused, setPaused] = useState(isSent);
  useOnChangeToTrue(hasFailed, () => setPaused(false));
  if (isPaused) {
    return (
      <Countdown
        count={AppConstants.resendCountdownInSeconds}
        message={pause}
        onFinish={() => setPaused(false)}
      />
    );
  }
  const send = () => {
    setPaused(true);
    onPress();
  };
  return (
    <Text allowFontScaling={false} role="link" testID={testID} style={style.link} onPress={send}>
      {t(label)}
    </Text>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  link: { ...style.p2, color: colors.link },
}));
