/*
 * Collects sample badges under keys that name each group. Badges that position themselves in a
 * corner are laid over a sample photo by `ImageWithBadges`, and those that stand in line with a
 * title go straight into a row.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  FeatureBadge,
  ImageCountBadge,
  IssueBadge,
  IssueBadgeImage,
  PhotoStoryBadgeImage,
  ShareIcon,
  ShopContent,
  SponsorContent,
  VideoIcon,
} from './Badges';
import { createSampleMedia } from './createSampleMedia';
import { getSizedImageUrl } from './MediaHelpers';
import { RemoteImage } from './RemoteImage';

/**
 * The children come after the photo so that they are painted over it. Their corners are those of
 * this view, which is 160 by 90 points, a ratio of 16:9.
 */
const ImageWithBadges = ({ scene, children }: { scene: string; children: ReactNode }) => (
  <View style={styles.image}>
    <RemoteImage
      source={{ uri: getSizedImageUrl(createSampleMedia(scene), 'small') }}
      style={StyleSheet.absoluteFill}
    />
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12 },
  image: { width: 160, height: 90 },
});

/**
 * The two durations show both forms of `VideoIcon`: 125 seconds adds a time to the icon, and 0
 * leaves the icon alone.
 */
export const badges = {
  'photo story, video': (
    <View style={styles.row}>
      <ImageWithBadges scene="festival">
        <PhotoStoryBadgeImage />
        <ImageCountBadge count={12} />
      </ImageWithBadges>
      <ImageWithBadges scene="stadium">
        <VideoIcon video={{ duration: 125 }} />
      </ImageWithBadges>
    </View>
  ),
  'issue, live video': (
    <View style={styles.row}>
      <ImageWithBadges scene="market">
        <IssueBadgeImage />
        <IssueBadge text="专题" />
      </ImageWithBadges>
      <ImageWithBadges scene="newsroom">
        <VideoIcon video={{ duration: 0 }} />
      </ImageWithBadges>
    </View>
  ),
  'next to a title': (
    <View style={styles.row}>
      <FeatureBadge />
      <SponsorContent />
      <ShopContent />
      <ShareIcon />
    </View>
  ),
};
