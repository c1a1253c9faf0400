import { Text } from 'react-native';
import { useTexts } from '@/I18n/translator';
import { useDispatch, useSelector } from '@/Store/hooks';
import { CommentSheetActions } from './CommentSheetRedux';
import { SlidingSheet } from './SlidingSheet';

/** The comments of an article, over the screen that asked for them. */
export function CommentSheet() {
  const t = useTexts();
  const dispatch = useDispatch();
  const { opened } = useSelector(({ ui }) => ui.commentSheet);
  const isFront = useSelector(({ navigation }) => navigation.currentRouteKey === opened?.screenKey);
  return (
    <SlidingSheet
      title={t('comment')}
      isOpen={opened !== null}
      isAside={!isFront}
      onClose={() => dispatch(CommentSheetActions.closeComment())}
    >
      {opened && <Text>{opened.article.title}</Text>}
    </SlidingSheet>
  );
}
