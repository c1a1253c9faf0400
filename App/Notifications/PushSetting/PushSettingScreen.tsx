/*
 * Shows a menu page with one switch row for push notifications. `usePushSwitch` supplies the value
 * and the asynchronous handler, so the screen keeps no state and checks no permission itself.
 */
import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { useTranslate } from '@/I18n/translator';
import { usePushSwitch } from './usePushSwitch';

export function PushSettingScreen() {
  const t = useTranslate();
  const { isOn, setEnabled } = usePushSwitch();
  return (
    <MenuPage
      sections={[
        {
          key: 'notification',
          rows: [
            {
              key: 'notification switch',
              label: t('pushSettingSwitch'),
              rightComponent: 'switch',
              switchValue: isOn,
              onSwitchValueChange: setEnabled,
            },
          ],
        },
      ]}
    />
  );
}
