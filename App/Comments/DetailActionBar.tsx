import { useDeferredValue } from 'react';
import { View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { ActionButtons, type ActionButtonsProps } from './ActionButtons';
import { ArticleInput, type ArticleInputProps } from './ArticleInput';

type Props = ArticleInputProps & ActionButtonsProps;

/** Lies below what is read: the reader comments on it, keeps it, or passes it on. */
export function DetailActionBar(props: Props) {
  const { article, onPressCommentButton } = props;
  const trackArticleEvent = (action: string) => {
    if (!article) return;
    const { articleId } = article;
    Tracker.trackEvent(EVT_CATEGORY.ARTICLE_VIEW, action, toGaPiwikData({ articleId }));
  };
  const comment =
    onPressCommentButton &&
    (() => {
      trackArticleEvent(EVT_ACTION.TAP_ARTICLEVIEW_COMMENTICON);
      onPressCommentButton();
    });
  // The article itself comes first. Beside a field the buttons don't wait: it would take their room.
  const isArticleRendered = useDeferredValue(true, false);
  const shouldShowButtons = isArticleRendered || comment !== undefined;
  return (
    <ArticleInput
      {...props}
      onPressCommentButton={comment}
      onFocus={() => trackArticleEvent(EVT_ACTION.TAP_ARTICLEVIEW_COMMENTBOX)}
      actions={
        shouldShowButtons ? <ActionButtons {...props} onPressCommentButton={comment} /> : <View />
      }
    />
  );
}
