import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { customParamsOf, getVideoPlayerPropsFromVideoItem, VideoPlayer } from '@/Player';
import type { PageOf } from './ViewerPage';
import type { ViewerProps } from './viewerProps';

type Props = { page: PageOf<'film'>; facts: ViewerProps['adFacts']; isSeen: boolean };

/** A film that plays in its place until the reader turns the page or another screen covers it. */
export function FilmPage({ page: { video, words }, facts = {}, isSeen }: Props) {
  const [{ wasSeen, visits }, setVisit] = useState({ wasSeen: isSeen, visits: 0 });
  if (wasSeen !== isSeen) setVisit({ wasSeen: isSeen, visits: isSeen ? visits : visits + 1 });
  const { articleId = '', mainCategoryId = '' } = facts;
  return (
    <View style={styles.page}>
      <VideoPlayer
        // Who comes back finds the still again, and no film that goes on by itself.
        key={visits}
        {...getVideoPlayerPropsFromVideoItem(video)}
        title={words?.title || words?.text}
        isVideoCanPlay={isSeen}
        customParams={customParamsOf({
          articleId: String(articleId),
          channelId: String(mainCategoryId),
          videoId: video.videoId,
        })}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, justifyContent: 'center' } });
