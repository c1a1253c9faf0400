/*
 * Draws the row below a video in one of three forms, chosen by list type through a lookup table.
 * Articles show category, time and flags, episodes show category and time, and the video lists
 * show actions. All three take the same props and use what they need. Only the form with actions
 * holds state: it keeps its own copy of the bookmark flag, so that the icon can change before the
 * parent's data does.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { getArticleUrlById } from '@/Backend/webUrls';
import { ShareButton } from '@/Components/Share/ShareButton';
import { LinkText } from '@/Components/Text/LinkText';
import { useTranslate } from '@/I18n/translator';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import { ListItemInfoRow } from '@/Lists';
import { ListType } from '@/News';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { BookmarkToggleButton } from './BookmarkToggleButton';
import type { VideoItem } from './VideoItem';

export type VideoItemInfoProps = {
  video: VideoItem;
  listType?: string;
  isBookmarked?: boolean;
  /** If true, a tap changes the bookmark icon immediately. For guests, a tap opens the sign-in screen instead. */
  isLoggedIn?: boolean;
  onPressBookmark?: () => void;
  onOpen: () => void;
};

/** The row below a video. Its content depends on the type of the list. */
export function VideoItemInfo(props: VideoItemInfoProps) {
  // An absent or unknown list type falls back to the article form. The chosen function is rendered
  // as a component, not called, so its hooks belong to it and not to this function.
  const Info = rows[props.listType ?? ''] ?? VideoArticleInfo;
  return <Info {...props} />;
}

/**
 * The table can stand above the components because function declarations are hoisted.
 */
const rows: Partial<Record<string, (props: VideoItemInfoProps) => ReactNode>> = {
  [ListType.VIDEO]: VideoActions,
  [ListType.CATEGORIZED_VIDEO]: VideoActions,
  [ListType.OTT_VIDEO]: EpisodeInfo,
};

function VideoArticleInfo({ video }: VideoItemInfoProps) {
  const { mainCategory = '', publishTime, isFeatured, isSponsored } = video;
  return (
    <View style={styles.row}>
      <ListItemInfoRow
        mainCategory={mainCategory}
        publishTime={useTimeAgo(publishTime)}
        isFeatured={isFeatured}
        isSponsored={isSponsored}
      />
    </View>
  );
}

function EpisodeInfo({ video: { category = '', publishTime } }: VideoItemInfoProps) {
  const style = useThemeStyle(textStyles);
  return (
    <View style={styles.row}>
      <Text allowFontScaling={false} style={style.info}>
        {category}
      </Text>
      <Text allowFontScaling={false} style={style.info}>
        {useTimeAgo(publishTime)}
      </Text>
    </View>
  );
}

function VideoActions(props: VideoItemInfoProps) {
  const { video, listType = '', isBookmarked = false, isLoggedIn, onPressBookmark, onOpen } = props;
  const { articleId, title = '' } = video;
  const t = useTranslate();
  const style = useThemeStyle(textStyles);
  // `isBookmarked` is what the icon shows, and `propValue` is the prop it was last based on. A tap
  // changes only the first, so the icon stays as tapped until the prop changes.
  const [shown, setShown] = useState({ isBookmarked, propValue: isBookmarked });
  // Setting state during render makes React render again at once, before the old icon appears. The
  // condition ends the loop, because `propValue` then equals the prop. Example: the prop goes from
  // false to true after a tap, and the icon stays on.
  if (shown.propValue !== isBookmarked) setShown({ isBookmarked, propValue: isBookmarked });
  const toggle = () => {
    // The icon is left alone for guests, but the callback below still runs for them, since it's
    // what reacts to their tap.
    if (isLoggedIn) setShown({ ...shown, isBookmarked: !shown.isBookmarked });
    onPressBookmark?.();
  };
  // Passed to the share button as its tracker; it only reports and doesn't open anything.
  const share = () =>
    GTMTracker.trackEvent(APP_GTM_EVENT.SHARE, {
      Content: title,
      ContentType: listType,
      ContentID: articleId ?? '',
    });
  return (
    <View style={styles.row}>
      <View style={styles.more}>
        <LinkText allowFontScaling={false} style={style.info} onPress={onOpen}>
          {t('articleDetail')}
        </LinkText>
      </View>
      <BookmarkToggleButton isBookmarked={shown.isBookmarked} onPress={toggle} />
      <ShareButton
        url={articleId ? getArticleUrlById(articleId) : ''}
        title={title}
        fireTracker={share}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, marginHorizontal: 12, marginTop: 10 },
  more: { flex: 1 },
});

const textStyles = StyleFactory.createStyle(({ style }) => ({ info: style.p2Dim }));
