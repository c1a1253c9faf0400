/*
 * Renders a row for each end of the period and remembers which picker is open. A picked time goes
 * to the parent as a change of that end only.
 */
import { useState } from 'react';
import { useTranslate } from '@/I18n/translator';
import { DoNotDisturbTimeRow } from './DoNotDisturbTimeRow';
import type { HourRange } from './doNotDisturbHours';

type Props = { period: HourRange; onChange: (change: Partial<HourRange>) => void };

/** Two rows to change the start and end of the do-not-disturb period. */
export function DoNotDisturbTimeRows({ period, onChange }: Props) {
  const t = useTranslate();
  // A single value for both rows, so at most one picker can be open.
  const [openPicker, setOpenPicker] = useState<keyof HourRange | null>(null);
  return (['from', 'to'] as const).map((end) => (
    <DoNotDisturbTimeRow
      key={end}
      label={t(end)}
      time={period[end]}
      isPickerOpen={openPicker === end}
      onPress={() => setOpenPicker(end)}
      onClose={() => setOpenPicker(null)}
      onPickTime={(time) => onChange({ [end]: time })}
    />
  ));
}
