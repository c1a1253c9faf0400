/*
 * Offers the translated gender options and saves a tapped one as its number; the value 0 matches
 * no option, so no row is marked then.
 */
import { useTranslate } from '@/I18n/translator';
import { ChoiceList } from './ChoiceList';
import { GenderOptions } from './GenderOptions';
import { useProfileEditor } from './useProfileEditor';

export function EditGender() {
  const t = useTranslate();
  // Compares the saved genders before and after.
  const { profile, isUpdating, save } = useProfileEditor(
    (now, before) => now.profile?.gender !== before.profile?.gender,
  );
  return (
    <ChoiceList
      options={GenderOptions.map(({ value, label }) => ({ value, label: t(label) }))}
      chosen={profile?.gender}
      isUpdating={isUpdating}
      onChoose={(gender) => save({ gender })}
    />
  );
}
