/*
 * Builds sample cards for a gallery. SampleCard supplies a complete set of props, and each sample
 * overrides the few that matter for its layout or badge.
 */
import { type ComponentProps, useContext } from 'react';
import { createSampleMedia } from '@/Components/Images/createSampleMedia';
import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import { ThemeContext } from '@/Themes/ThemeContext';
import { ArticleListCard } from './ArticleListCard';

/**
 * Three images are enough to fill every layout. The fallback to an empty string keeps the array
 * free of undefined.
 */
const uris = [1, 2, 3].map(
  (seed) => getSizedImageUrl(createSampleMedia('mountain', seed), 'large') ?? '',
);

/**
 * The given props are spread last, so they win over the defaults. Without a displayMode, the card
 * uses its own default, the image on the right.
 */
function SampleCard(props: Partial<ComponentProps<typeof ArticleListCard>>) {
  // The card doesn't follow the theme by itself, so the title color is passed in to stay readable
  // in dark mode.
  const { colors } = useContext(ThemeContext);
  return (
    <ArticleListCard
      title="山里来信：最后一位乡村邮递员，和他走了三十年的四十里山路"
      titleColor={colors.primaryText}
      imageUris={uris}
      mainCategory="社会"
      publishTime="3小时前"
      tags={[{ tagName: '乡村' }]}
      showFooter
      onPress={() => {}}
      {...props}
    />
  );
}

/** Samples of the card for articles in issues and in photo stories, one for each layout. */
export const articleCards = {
  'big image with video': <SampleCard displayMode="bigImage" video={{ duration: 125 }} />,
  'three images of many': (
    <SampleCard displayMode="threeImage" showImageCountBadge totalImageCount={12} isFeatured />
  ),
  'image on the right': <SampleCard isSponsored video={{ duration: 0 }} />,
  'image on the left': <SampleCard displayMode="leftImage" hasVideo />,
};
