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
  /** The text of the countdown, shown until the user can request another text message or email. */
  countdownText: CountTextKey;
  /** True if a text message or email was sent before the screen opened. The countdown is then already running. */
  isSent?: boolean;
  /** True if sending the last text message or email has failed. Ends the countdown, so the user can retry. */
  hasFailed: boolean;
  onPress: () => void;
  testID?: string;
};

/** A link that sends a text message or email to the user. After each press, a countdown replaces the link. */
export function CooldownLink({
  label,
  countdownText,
  isSent = false,
  hasFailed,
  onPress,
  testID,
}: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const [isPaused, setPaused] = useState(isSent);
  useOnChangeToTrue(hasFailed, () => setPaused(false));
  if (isPaused) {
    return (
      <Countdown
        count={AppConstants.resendCountdownInSeconds}
        message={countdownText}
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
