/*
 * Gallery entry with a switch row and, under it, the rows for the hours when the flag allows them.
 * The component keeps no state itself and hands values and callbacks down as props.
 */
import { MenuRow } from '@/Components/MenuRow/MenuRow';
import { DoNotDisturbTimeRows } from './DoNotDisturbTimeRows';
import { useDoNotDisturb } from './useDoNotDisturb';

/** No screen leads to the quiet hours. */
function QuietHours() {
  const { isEnabled, areHoursShown, period, pick, switchTo } = useDoNotDisturb();
  return (
    <>
      <MenuRow
        label="勿扰时段"
        rightComponent="switch"
        switchValue={isEnabled}
        onSwitchValueChange={switchTo}
      />
      {areHoursShown && <DoNotDisturbTimeRows period={period} onPick={pick} />}
    </>
  );
}

export const quietHours = { 'switched on, hours by their wheels': <QuietHours /> };
