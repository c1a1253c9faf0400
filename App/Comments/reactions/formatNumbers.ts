import { t } from '@/I18n/translator';

/** Rounds a positive number down to this number of decimals. */
const truncate = (value: number, decimals: number) => {
  // Shift the decimal point in the string, because a multiplication is inexact: 1.15 * 100 is a little less
  // than 115.
  const shifted = Number(`${value}e${decimals}`);
  return Number(`${Math.trunc(shifted)}e-${decimals}`);
};

/** Formats 12345 as "1.2万". */
export function formatBigNumber(count: number): string {
  if (count < 10_000) return String(count);
  const decimals = count % 10_000 >= 1000 ? 1 : 0;
  return `${truncate(count / 10_000, decimals)}${t('tenThousand')}`;
}

const units = [
  { unit: 'b', size: 1e9 },
  { unit: 'm', size: 1e6 },
  { unit: 'k', size: 1e3 },
];

/** Formats 1999 as "1.9k". */
export function convertAbbrNumber(count: number, decimals = 1): string {
  const unit = count < 1e12 && units.find(({ size }) => count >= size);
  return unit ? `${truncate(count / unit.size, decimals)}${unit.unit}` : String(count);
}
