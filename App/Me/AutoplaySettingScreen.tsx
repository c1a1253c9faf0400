/*
 * Shows two switches bound to the `videoSetting` state; a flip dispatches an action, and the
 * switches follow the state, not the flip. The second switch is the inverse of the stored flag: it
 * shows Wi-Fi only, while the store holds whether cellular is enabled.
 */
import { MenuPage } from '@/Components/MenuRow/MenuPage';
import { useTranslate } from '@/I18n/translator';
import { VideoSettingActions } from '@/Player';
import { useDispatch, useSelector } from '@/Store/hooks';

/** Lets the user turn video autoplay on or off, and limit it to Wi-Fi. */
export function AutoplaySettingScreen() {
  const t = useTranslate();
  const dispatch = useDispatch();
  // While autoplay is off, the Wi-Fi switch shows off and is disabled, whatever `enableCellular`
  // holds.
  const { enableAutoPlay, enableCellular } = useSelector(({ videoSetting }) => videoSetting);
  // The settings may be undefined, which means that they are off.
  const isOn = enableAutoPlay === true;
  return (
    <MenuPage
      sections={[
        {
          key: 'autoplay',
          hasBottomDivider: true,
          rows: [
            {
              key: 'autoplay switch',
              label: t('autoplaySettingEnable'),
              rightComponent: 'switch',
              switchValue: isOn,
              onSwitchValueChange: (value) => dispatch(VideoSettingActions.toggleAutoPlay(value)),
            },
            {
              key: 'wifi switch',
              label: t('autoplaySettingWifi'),
              rightComponent: 'switch',
              isDisabled: !isOn,
              switchValue: isOn && enableCellular !== true,
              // Negated to match the inverted switch: turning Wi-Fi only on passes true here and
              // dispatches `toggleCellular(false)`.
              onSwitchValueChange: (value) => dispatch(VideoSettingActions.toggleCellular(!value)),
            },
          ],
        },
      ]}
    />
  );
}
