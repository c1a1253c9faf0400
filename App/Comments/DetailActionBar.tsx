import { useDeferredValue } from 'react';
import { View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { ActionButtons, type ActionButtonsProps } from './ActionButtons';
import { ArticleInput, type ArticleInputProps } from './ArticleInput';

type Props = ArticleInputProps & ActionButtonsProps;

/** The bar below an article, with a comment input and action buttons. */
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
  // Render the buttons after the article, so that the article appears sooner.
  const isArticleRendered = useDeferredValue(true, false);
  // If the bar has an input, render the buttons immediately to reserve their space.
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
