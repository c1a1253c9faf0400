/*
 * Keeps the open alerts in a list and shows the last one in a modal box. While it is mounted, it
 * is the presenter to which the alert module hands new alerts. Closing removes the last entry, so
 * an older alert that is still open appears again. Buttons close the alert and then run their
 * callback; going back or pressing outside does so only for dismissable alerts.
 */
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import type { Alert } from '@/Platform/Dialogs/alert';
import { setAlertPresenter } from '@/Platform/Dialogs/alert.web';
import { os } from '@/Platform/os';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { Button } from './Button';
import { ModalBox } from './ModalBox';

/** Shows the newest open alert. Only for browsers: phones show the system's alerts. */
export function AlertDialog() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const [alerts, setAlerts] = useState<readonly Alert[]>([]);
  const alert = alerts.at(-1);

  useEffect(() => {
    // The effect runs only once, so it needs the updater form: it would otherwise add to the empty
    // list of the first render and lose open alerts.
    setAlertPresenter((added) => setAlerts((open) => [...open, added]));
    return () => setAlertPresenter(null);
  }, []);

  const close = () => setAlerts((open) => open.slice(0, -1));
  // Serves both the back action and a press outside. On iOS neither closes an alert, even a
  // dismissable one, so there the user has to choose a button.
  const dismiss = () => {
    if (!alert?.isDismissable || os === 'ios') return;
    // Closing comes first, because the callback may open another alert. In the other order `close`
    // would remove that new alert, the last in the list, and leave the old one open.
    close();
    alert.onDismiss?.();
  };
  // A missing or empty list of buttons gives one confirm button, so that the alert can still be
  // closed.
  const buttons = alert?.buttons?.length ? alert.buttons : [{ text: t('confirm') }];
  return (
    <ModalBox
      role="alertdialog"
      label={[alert?.title, alert?.message].filter(Boolean).join(' ')}
      isOpen={alert !== undefined}
      onBack={dismiss}
      onPressOutside={dismiss}
      isInsideScreen
    >
      {alert && (
        <View style={style.box}>
          {!!alert.title && <Text style={style.title}>{alert.title}</Text>}
          {!!alert.message && <Text style={style.message}>{alert.message}</Text>}
          <View style={[style.buttons, buttons.length > 2 && style.stacked]}>
            {buttons.map(({ text, onPress, style: kind = 'default' }) => (
              <Button
                key={text}
                label={text}
                style={style.button}
                onPress={() => {
                  close();
                  onPress?.();
                }}
              >
                <Text style={[style.buttonText, style[kind]]}>{text}</Text>
              </Button>
            ))}
          </View>
        </View>
      )}
    </ModalBox>
  );
}

/**
 * `default`, `cancel` and `destructive` are looked up by the style name of an alert button, so
 * these keys must match those names. `stacked` applies from three buttons on.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  box: { width: 300, paddingTop: 20, borderRadius: 5, backgroundColor: colors.foreground2 },
  title: {
    ...style.h3,
    ...getTypefaceStyle('PingFangSC-Medium'),
    marginHorizontal: 20,
    marginBottom: 8,
    textAlign: 'center',
  },
  message: { ...style.p2, marginHorizontal: 20, marginBottom: 12, textAlign: 'center' },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    borderTopWidth: 1,
    borderColor: colors.divider,
  },
  stacked: { flexDirection: 'column', flexWrap: 'nowrap' },
  // Shows two buttons side by side, or below each other if a text is too long.
  button: { flexGrow: 1, minWidth: '50%', minHeight: 50, padding: 10, justifyContent: 'center' },
  buttonText: { ...style.p1, textAlign: 'center' },
  default: { color: colors.highlight },
  cancel: { color: colors.secondaryText2 },
  destructive: { color: colors.alert },
}));
