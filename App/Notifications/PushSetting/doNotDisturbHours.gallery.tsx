import { MenuRow } from '@/Components/MenuRow/MenuRow';
import { DoNotDisturbTimeRows } from './DoNotDisturbTimeRows';
import { useDoNotDisturb } from './useDoNotDisturb';

/** No screen leads to the quiet hours. */
function DoNotDisturbSetting() {
  const { isEnabled, shouldShowHours, period, changePeriod, setEnabled } = useDoNotDisturb();
  return (
    <>
      <MenuRow
        label="勿扰时段"
        rightComponent="switch"
        switchValue={isEnabled}
        onSwitchValueChange={setEnabled}
      />
      {shouldShowHours && <DoNotDisturbTimeRows period={period} onChange={changePeriod} />}
    </>
  );
}

export const doNotDisturb = { 'switched on, hours by their wheels': <DoNotDisturbSetting /> };
