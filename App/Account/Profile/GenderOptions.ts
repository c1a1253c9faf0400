import type { useTranslate } from '@/I18n/translator';

/** The genders that users can select, with their values in the profile API. The API uses 0 for "not selected". */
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
