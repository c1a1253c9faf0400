/*
 * Gallery entry with a working do-not-disturb setting: a switch row and, below it, the rows for
 * the hours. Values and handlers come from the hook, so a change here reaches the store and the
 * push tags.
 */
import { MenuRow } from '@/Components/MenuRow/MenuRow';
import { DoNotDisturbTimeRows } from './DoNotDisturbTimeRows';
import { useDoNotDisturb } from './useDoNotDisturb';

/** The do-not-disturb setting. No screen of the app shows it yet. */
function DoNotDisturbSetting() {
  // `shouldShowHours` also needs push notifications to be on, so the switch can be on with no rows
  // below it.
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

export const doNotDisturb = { 'enabled, with hour pickers': <DoNotDisturbSetting /> };
