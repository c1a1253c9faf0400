import { useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { type CountTextKey, useTranslate } from '@/I18n/translator';
import { onAppStateChange } from '@/Platform/appState';
import { CommonStyles } from '@/Themes/CommonStyles';
import { testProps } from '../testProps';

type Props = {
  /** Seconds to count down from. Change the `key` to restart. */
  count: number;
  message: CountTextKey;
  style?: StyleProp<TextStyle>;
  onFinish?: () => void;
};

/** Shows a countdown in seconds, which continues while the app is in the background. */
export function Countdown({ count: start, message, style, onFinish }: Props) {
  const t = useTranslate();
  const [count, setCount] = useState(start);
  const finish = useEffectEvent(() => onFinish?.());

  // Timers may pause in the background, so compute the remaining time instead of counting ticks.
  const [end] = useState(() => Date.now() + start * 1000);
  useEffect(() => {
    const update = () => {
      const left = Math.round((end - Date.now()) / 1000);
      setCount(left);
      if (left > 0) return;
      stop();
      finish();
    };
    const timer = setInterval(update, 1000);
    const stopListening = onAppStateChange((state) => state === 'active' && update());
    const stop = () => {
      clearInterval(timer);
      stopListening();
    };
    return stop;
  }, [end]);

  if (count <= 0) return null;
  return (
    <Text
      allowFontScaling={false}
      style={[CommonStyles.tip01Description, style]}
      {...testProps('countdown-display-text')}
    >
      {t(message, { count })}
    </Text>
  );
}
