import { View } from 'react-native';
import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import { ArticleListCard } from '@/Lists';
import { useNavigation } from '@/Navigation/useNavigation';
import { type Article, getSmallImageUrl, isPhotoStory, ListType } from '@/News';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useTheme, useThemeStyle } from '@/Themes/ThemeContext';
import type { IssueDetail } from './Issue';
import type { IssueReports } from './IssueTracking';

type Props = {
  article: Article;
  /** Its place among all articles of the issue. */
  itemIndex: number;
  hasSeparator: boolean;
  issue: IssueDetail;
  reports: IssueReports;
};

/** An article of an issue; from it the reader turns to the others. */
export function IssueArticle({ article, itemIndex, hasSeparator, issue, reports }: Props) {
  const style = useThemeStyle(styles);
  const { theme } = useTheme();
  const { navigate } = useNavigation();
  const { articleId } = article;
  const press = (target: string) => {
    reports.article(articleId, itemIndex, target);
    if (isPhotoStory(article)) {
      navigate('PhotoStoryV2', { articleId });
    } else {
      const listParams = { listType: ListType.ISSUE_BLOCK, issueId: issue.issueId };
      navigate('ArticleDetail', { listParams, itemIndex });
    }
  };
  return (
    <View style={[style.row, !hasSeparator && style.withoutLine]}>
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
        onPress={press}
      />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  row: { ...style.listItem.container, backgroundColor: colors.background },
  withoutLine: { borderBottomColor: colors.background },
}));
