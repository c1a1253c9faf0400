import { type ReactElement, useEffect, useState } from 'react';
import { View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { NOT_FOUND, NoSuchArticle, useBookmark } from '@/Article';
import { FontScaleButton } from '@/Blocks';
import { DetailActionBar, useCommentBar } from '@/Comments';
import { useHeader } from '@/Components/Header/useHeader';
import { ArticleDetailSkeleton } from '@/Components/Skeletons/Skeletons';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { TryAgain } from '@/Components/TryAgain';
import { useScreen } from '@/Navigation/useNavigation';
import { getVxGuestShareInfo } from '@/News';
import { textScreenNames } from '@/Reading';
import { useSelector, useStore } from '@/Store/hooks';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { useVxGuest } from './useVxGuest';
import { VxGuestContentList } from './VxGuestContentList';
import { commentedOf, type VxGuestDetail } from './VxGuestDetail';
import { trackVxGuest, type VxGuestReports } from './VxGuestTracking';

/** One post of a blogger. */
export function VxGuestDetailScreen() {
  const style = useThemeStyle(styles);
  const { key, params = {} } = useScreen<'VxGuestDetail'>();
  const { getState } = useStore();
  const articleId = String(params.articleId ?? '');
  const { post, error, load } = useVxGuest(articleId, params.openViaDeeplink !== undefined);
  const isSeen = useSelector(({ navigation }) => navigation.currentRouteKey === key);
  const [reports] = useState(() => trackVxGuest(key, getState));
  useEffect(() => {
    Tracker.dispatchEvents();
    return () => void textScreenNames.delete(key);
  }, [key]);
  useEffect(() => {
    if (post) reports.view(post);
  }, [post, reports]);
  useHeader({
    title: post?.mainCategory ?? '',
    right: fontScaleButton,
    onBack: () => reports.back(post ?? { articleId }),
  });

  const page = (): ReactElement => {
    if (post?.hasDetail) {
      return <VxGuestContentList article={post} {...{ isSeen, reports }} onLoad={load} />;
    }
    if (post || error === NOT_FOUND) return <NoSuchArticle />;
    return error === null ? <ArticleDetailSkeleton /> : <TryAgain onPress={load} />;
  };
  return (
    <View style={style.screen}>
      <View style={style.page}>
        {page()}
        <ToastContainer />
      </View>
      <PostBar articleId={articleId} post={post} reports={reports} />
    </View>
  );
}

const fontScaleButton = <FontScaleButton />;

type BarProps = { articleId: string; post: VxGuestDetail | undefined; reports: VxGuestReports };

/** Below the post: the reader comments on it, keeps it, or passes it on. */
function PostBar({ articleId, post, reports }: BarProps) {
  const { key } = useScreen();
  const bar = useCommentBar(key, post?.hasDetail ? commentedOf(post) : undefined);
  const { isBookmarked, toggleBookmark } = useBookmark(
    { articleId, articleUrl: post?.url ?? '' },
    reports,
  );
  return (
    <DetailActionBar
      article={post}
      shared={post ? getVxGuestShareInfo(post) : { url: '', message: '' }}
      onPressShare={() => reports.share(post ?? { articleId })}
      isBookmarked={isBookmarked}
      onPressBookmarkButton={post && toggleBookmark}
      {...bar}
      testIdScreenName="vxGuestDetail"
    />
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  page: { flex: 1 },
}));
