/*
 * Renders one article row and decides where a tap leads. Photo stories open by their own ID, while
 * other articles open by their position in a stored list. That list is the one the issue saga
 * saves under the same list type and issue ID, so the parameters here and there have to stay the
 * same.
 */
import { View } from 'react-native';
import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import { ArticleListCard } from '@/Lists';
import { useNavigation } from '@/Navigation/useNavigation';
import { type Article, getSmallImageUrl, isPhotoStory, ListType } from '@/News';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme, useThemeStyle } from '@/Themes/ThemeContext';
import type { IssueDetail } from './Issue';
import type { IssueTracking } from './IssueTracking';

type Props = {
  article: Article;
  /** The index among all articles of the issue. */
  itemIndex: number;
  /**
   * When false, the bottom border takes the background colour instead of being removed, so the
   * override changes no border width.
   */
  hasSeparator: boolean;
  issue: IssueDetail;
  tracking: IssueTracking;
};

/** An article of an issue. A tap opens a pager with all articles of the issue. */
export function IssueArticle({ article, itemIndex, hasSeparator, issue, tracking }: Props) {
  const style = useThemeStyle(styles);
  const { theme } = useTheme();
  const { navigate } = useNavigation();
  const { articleId } = article;
  // The tap is tracked first, with the touched part of the card as target.
  const openArticle = (target: string) => {
    tracking.trackArticleTap(articleId, itemIndex, target);
    if (isPhotoStory(article)) {
      navigate('PhotoStoryV2', { articleId });
    } else {
      // The pager finds the article by itemIndex in the flat list of the issue. If the first block
      // has 4 articles, the second article of the next block must have itemIndex 5, not 1.
      const listParams = { listType: ListType.ISSUE_BLOCK, issueId: issue.issueId };
      navigate('ArticleDetail', { listParams, itemIndex });
    }
  };
  return (
    <View style={[style.row, !hasSeparator && style.withoutSeparator]}>
      <ArticleListCard
        displayMode="leftImage"
        title={article.title}
        titleColor={theme.colors.primaryText}
        imageUris={[getSmallImageUrl(article) ?? '']}
        imageThumbnailUrls={[getSizedImageUrl(article.thumbnails[0], 'small') ?? '']}
        hasVideo={article.video !== null}
        showFooter
        mainCategory={article.mainCategory}
        tags={article.tags}
        publishTime={useTimeAgo(article.publishTime)}
        isSponsored={article.isSponsored}
        isFeatured={article.isFeatured}
        onPress={openArticle}
      />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  row: { ...style.listItem.container, backgroundColor: colors.background },
  withoutSeparator: { borderBottomColor: colors.background },
}));
