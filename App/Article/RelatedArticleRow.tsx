/*
 * Shows a related article as a list item with its image on the left, and passes presses on
 * together with the row's index.
 */
import { ArticleItem } from '@/Lists';
import type { Article } from '@/News';

type Props = {
  article: Article;
  index: number;
  isLast: boolean;
  onPress: (at: number, target: string) => void;
};

export const RelatedArticleRow = ({ article, index, isLast, onPress }: Props) => (
  <ArticleItem
    article={article}
    displayMode="leftImage"
    listIndex={index}
    testIdScreenName="articleDetail-related"
    hasSeparator={!isLast}
    onPressItem={(target) => onPress(index, target)}
  />
);
