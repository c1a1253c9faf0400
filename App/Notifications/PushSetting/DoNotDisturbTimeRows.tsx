import { useState } from 'react';
import { useTranslate } from '@/I18n/translator';
import { DoNotDisturbTimeRow } from './DoNotDisturbTimeRow';
import type { Period } from './quietHours';

type Props = { period: Period; onPick: (picked: Partial<Period>) => void };

/** When the quiet hours begin and when they end. */
export function DoNotDisturbTimeRows({ period, onPick }: Props) {
  const t = useTranslate();
  const [open, setOpen] = useState<keyof Period | null>(null);
  return (['from', 'to'] as const).map((end) => (
    <DoNotDisturbTimeRow
      key={end}
      label={t(end)}
      time={period[end]}
      isOpenPicker={open === end}
      onPress={() => setOpen(end)}
      onCloseModal={() => setOpen(null)}
      onPickedTime={(time) => onPick({ [end]: time })}
    />
  ));
}
