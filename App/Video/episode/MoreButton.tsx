/*
 * Opens an action sheet from a header button and runs the chosen entry. Labels and actions come
 * from one array, so their indexes match.
 */
import { FontScaleButton } from '@/Blocks';
import { useActionSheet } from '@/Components/useActionSheet';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';

/** Stands in the header of an episode. */
export function MoreButton() {
  const t = useTranslate();
  const { navigate } = useNavigation();
  const showActionSheet = useActionSheet();
  const choices = [
    { text: t('fontSize'), open: () => navigate('ChangeFontScale') },
    // The hotline is announced here, but cannot be called yet.
    { text: t('hotline') },
    { text: t('feedback.feedback'), open: () => navigate('Feedback') },
  ];
  // 'Cancel' follows the three choices at index 3, where `choices` has no entry, so nothing runs.
  // A missing index defaults to 3 as well.
  const ask = () =>
    showActionSheet(
      {
        options: [...choices.map(({ text }) => text), t('cancel')],
        cancelButtonIndex: choices.length,
      },
      (chosen = choices.length) => choices[chosen]?.open?.(),
    );
  return <FontScaleButton onPress={ask} />;
}
