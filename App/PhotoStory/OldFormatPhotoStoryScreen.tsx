/*
 * Connects the route of an old-format story to the full-screen viewer: the parameters select the
 * story, and `useStoryViewer` supplies the article and most of the viewer's props.
 */
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { getArticleShareInfo } from '@/News';
import { useSelector } from '@/Store/hooks';
import { oldStoryFormat } from './oldStoryFormat';
import { useStoryViewer } from './useStoryViewer';
import { MediaViewer } from './Viewer/MediaViewer';

/** A photo story in the old format, without blocks. See `oldStoryFormat`. */
export function OldFormatPhotoStoryScreen() {
  const { key, params } = useScreen<'PhotoStory'>();
  const { back } = useNavigation();
  const articleId = String(params?.articleId ?? '');
  const { article, viewer } = useStoryViewer({
    articleId,
    mediaId: params?.mediaId,
    mainImage: params?.mainImage,
    format: oldStoryFormat,
  });
  const sponsorMessage = useSelector(({ app }) => app.appConfig.share?.sponsorMessage ?? '');
  // `overlayAd` must come after the spread to override an ad from `viewer`. As long as there is no
  // article, the share info is based on the ID alone.
  return (
    <MediaViewer
      {...viewer}
      overlayAd={undefined}
      shareInfo={getArticleShareInfo(article ?? { articleId }, sponsorMessage)}
      onClose={() => back(key)}
    />
  );
}
