/*
 * Shows the post that the route asks for, or a skeleton, an error or a not-found page in its
 * place. `useGuestColumnPost` supplies the post, the error and the `load` function, which serves
 * both the retry button and the refresh of the content. One tracking object is created here and
 * shared by the screen, the content and the action bar.
 */
import { type ReactElement, useEffect } from 'react';
import { View } from 'react-native';
import { FontScaleButton } from '@/Blocks';
import { useHeader } from '@/Components/Header/useHeader';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { NoSuchArticle } from '@/Components/NoSuchArticle';
import { ArticleDetailSkeleton } from '@/Components/Skeletons/Skeletons';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useScreen } from '@/Navigation/useNavigation';
import { useTextTracking } from '@/Reading/views';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { createGuestColumnTracking } from './GuestColumnTracking';
import { useGuestColumnPost } from './useGuestColumnPost';
import { VxGuestActionBar } from './VxGuestActionBar';
import { VxGuestContentList } from './VxGuestContentList';

/** A blogger's post with its comments. */
export function VxGuestDetailScreen() {
  const style = useThemeStyle(styles);
  const { params = {} } = useScreen<'VxGuestDetail'>();
  // A missing ID becomes an empty string, so the code below can rely on a string.
  const articleId = String(params.articleId ?? '');
  // What counts is whether the parameter is present, not its value.
  const { post, error, load } = useGuestColumnPost(articleId, params.openViaDeeplink !== undefined);
  const tracking = useTextTracking(createGuestColumnTracking);
  // Waits for the post, as the event needs its title and author. It is sent again if a later load
  // delivers a new post object.
  useEffect(() => {
    if (post) tracking.view(post);
  }, [post, tracking]);
  useHeader({
    title: post?.mainCategory ?? '',
    right: fontScaleButton,
    // The user may leave before the post has loaded. The event then carries the ID alone.
    onBack: () => tracking.back(post ?? { articleId }),
  });

  const page = (): ReactElement => {
    if (post?.hasDetail) {
      return <VxGuestContentList post={post} tracking={tracking} onLoad={load} />;
    }
    // The post is known but came without a list of blocks, so waiting longer wouldn't help. A post
    // with an empty list has detail and is shown by the branch above.
    if (post) return <NoSuchArticle />;
    return (
      <LoadingOrError problem={error} onRetry={load}>
        <ArticleDetailSkeleton />
      </LoadingOrError>
    );
  };
  return (
    <View style={style.screen}>
      <View style={style.page}>
        {page()}
        <ToastContainer />
      </View>
      <VxGuestActionBar articleId={articleId} post={post} tracking={tracking} />
    </View>
  );
}

/**
 * Created once outside the component, so that the header gets the same element on every render.
 */
const fontScaleButton = <FontScaleButton />;

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  page: { flex: 1 },
}));
