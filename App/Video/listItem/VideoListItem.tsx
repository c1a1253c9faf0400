import { getMediaImageUrl } from '@/Components/Images/MediaHelpers';
import { trackVideoStart, WideListItem } from '@/Lists';
import type { ListParams } from '@/Navigation/ListParams';
import { useNavigation } from '@/Navigation/useNavigation';
import { ListItemPressType } from '@/News';
import { getVideoTrackingParams, InlineVideo, PlayBadge, VideoThumbnail } from '@/Player';
import { useStore } from '@/Store/hooks';
import { MediaSizes } from '@/Themes/MediaSizes';
import type { OttTab } from '../programme';
import { getVideoFromItem, type VideoItem } from './VideoItem';
import { VideoItemInfo, type VideoItemInfoProps } from './VideoItemInfo';
import { type ItemLocation, trackItemTap } from './videoItemTracking';

type Props = Omit<VideoItemInfoProps, 'onOpen'> &
  ItemLocation & {
    video: VideoItem;
    /** Whether the item is visible and its screen is focused. */
    canPlay: boolean;
    /** Whether the item is an episode of a programme. A tap then opens the episode's screen. */
    isOtt?: boolean;
    ottTab?: OttTab;
    /** The list that contains the item. The article screen uses the list to let the user swipe to the next article. */
    listParams?: ListParams;
    itemIndex?: number;
  };

const { Text, Image } = ListItemPressType;

/** A title, a video or its thumbnail, and an info row. */
export function VideoListItem({ isOtt = false, ottTab, listParams, itemIndex, ...props }: Props) {
  const { video, categoryName = '', itemPosition = 0, canPlay } = props;
  const { articleId, title = '', mainImage } = video;
  const { getState } = useStore();
  const { navigate } = useNavigation();
  const playableVideo = getVideoFromItem(video);

  const openEpisode = () =>
    navigate('VideoDetail', {
      articleId: articleId ?? undefined,
      title: [categoryName, video.category].filter(Boolean).join(' | '),
      tab: ottTab,
      isSingleArticle: true,
    });
  const open = () => {
    trackItemTap(video, props, Text, getState());
    if (!articleId) return;
    if (isOtt) openEpisode();
    else if (listParams) navigate('ArticleDetail', { articleId, listParams, itemIndex });
    else navigate('ArticleDetail', { articleId, isSingleArticle: true });
  };
  const pressMedia = () => {
    trackItemTap(video, props, Image, getState());
    trackVideoStart(playableVideo);
    if (isOtt) openEpisode();
  };

  const media = isOtt ? (
    <VideoThumbnail
      title={title}
      thumbnail={
        playableVideo.thumbnails ? playableVideo.thumbnails.defaultQuality : playableVideo.thumbnail
      }
      duration={playableVideo.duration}
      onPressThumbnail={pressMedia}
    />
  ) : (
    <InlineVideo
      title={title}
      video={playableVideo}
      imageUri={getMediaImageUrl(mainImage, MediaSizes.W640)}
      canPlay={canPlay}
      customParams={getVideoTrackingParams({ ...video, videoId: playableVideo.videoId })}
      onPress={pressMedia}
    >
      <PlayBadge />
    </InlineVideo>
  );
  if (video.inPhotoStory) return media;
  return (
    <WideListItem title={title} titleLines={0} listIndex={itemPosition} onPress={open}>
      {media}
      <VideoItemInfo {...props} onOpen={open} />
    </WideListItem>
  );
}
