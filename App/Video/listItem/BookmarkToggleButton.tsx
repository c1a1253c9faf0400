/*
 * Draws a bookmark button whose icon and selected state both follow `isBookmarked`; it holds no
 * state, so the parent must update the prop after a press.
 */
import { Image } from 'react-native';
import { Button } from '@/Components/Button';
import { useTranslate } from '@/I18n/translator';
import { Images } from '@/Themes/Images';

type Props = { isBookmarked: boolean; onPress: () => void };

export function BookmarkToggleButton({ isBookmarked, onPress }: Props) {
  const t = useTranslate();
  return (
    <Button label={t('bookmark')} aria-selected={isBookmarked} onPress={onPress}>
      <Image source={isBookmarked ? Images.icoBookmark.on : Images.icoBookmark.off} />
    </Button>
  );
}
