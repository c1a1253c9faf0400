import type { useTranslate } from '@/I18n/translator';

/** The values of the profile API. 0 means that the member hasn't selected a gender. */
export const GenderOptions = [
  { value: 1, label: 'male' },
  { value: 2, label: 'female' },
  { value: 3, label: 'otherGender' },
] as const;

export function getGenderLabel(gender: number, t: ReturnType<typeof useTranslate>): string {
  if (gender === 0) return t('genderUnknown');
  const option = GenderOptions.find(({ value }) => value === gender);
  return option ? t(option.label) : '';
}
