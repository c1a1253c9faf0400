import { ArticleItem } from '@/Lists';
import type { Article } from '@/News';

type Props = {
  article: Article;
  at: number;
  isLast: boolean;
  onPress: (at: number, target: string) => void;
};

/** An article that the server names beside the one above. */
export const RelatedRow = ({ article, at, isLast, onPress }: Props) => (
  <ArticleItem
    article={article}
    displayMode="leftImage"
    listIndex={at}
    testIdScreenName="articleDetail-related"
    hasSeparator={!isLast}
    onPressItem={(target) => onPress(at, target)}
  />
);
