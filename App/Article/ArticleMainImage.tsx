import { getPictureUrl } from '@/Components/Pictures/MediaHelpers';
import { RemoteImage } from '@/Components/Pictures/RemoteImage';
import { type Article, smallPictureOf } from '@/News';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** The picture across the whole width; until it has come, the small one that the list has shown. */
export function ArticleMainImage({ article }: { article: Article }) {
  const style = useThemeStyle(styles);
  return (
    <RemoteImage
      source={{
        uri: getPictureUrl(article.mainImage, 'large'),
        thumbnailUrl: smallPictureOf(article),
      }}
      defaultSource={Images.thumbPlaceHolder_l}
      style={style.picture}
    />
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  picture: {
    width: Metrics.screenWidth,
    height: Metrics.ratioHeight16To9,
    backgroundColor: colors.skeletonColor,
  },
}));
