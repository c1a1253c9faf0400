import { FontScaleButton } from '@/Blocks';
import { useActionSheet } from '@/Components/useActionSheet';
import { useTranslate } from '@/I18n/translator';
import { useNavigation } from '@/Navigation/useNavigation';

/** Opens the menu in the header of an episode. */
export function EpisodeMenuButton() {
  const t = useTranslate();
  const { navigate } = useNavigation();
  const showActionSheet = useActionSheet();
  const menuItems = [
    { text: t('fontSize'), open: () => navigate('ChangeFontScale') },
    // The menu lists the hotline, but users can't call the hotline yet.
    { text: t('hotline') },
    { text: t('feedback.feedback'), open: () => navigate('Feedback') },
  ];
  const openMenu = () =>
    showActionSheet(
      {
        options: [...menuItems.map(({ text }) => text), t('cancel')],
        cancelButtonIndex: menuItems.length,
      },
      (index = menuItems.length) => menuItems[index]?.open?.(),
    );
  return <FontScaleButton onPress={openMenu} />;
}
