import type { useTranslate } from '@/I18n/translator';

/** The service's numbers; a member who has not said has 0. */
export const GenderOptions = [
  { value: 1, label: 'male' },
  { value: 2, label: 'female' },
  { value: 3, label: 'otherGender' },
] as const;

export function genderLabel(gender: number, t: ReturnType<typeof useTranslate>): string {
  if (gender === 0) return t('genderUnknown');
  const option = GenderOptions.find(({ value }) => value === gender);
  return option ? t(option.label) : '';
}
