/*
 * Renders an article's main picture from two addresses: the large one as the source and the small
 * one as its thumbnail. The placeholder image and the skeleton colour fill the 16:9 frame behind
 * them.
 */
import { RemoteImage } from '@/Components/Images/RemoteImage';
import { type Article, getLargeImageUrl, getSmallImageUrl } from '@/News';
import { ApplicationStyles } from '@/Themes/ApplicationStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

/** The main image at full width. Shows the thumbnail from the list until the image has loaded. */
export function ArticleMainImage({ article }: { article: Article }) {
  const style = useThemeStyle(styles);
  const uri = getLargeImageUrl(article);
  // Renders nothing only if both the address and the media ID are missing. With a media ID but no
  // address, the frame still appears.
  if (!uri && !article.mainImage.media_id) return null;
  return (
    <RemoteImage
      source={{ uri, thumbnailUrl: getSmallImageUrl(article) }}
      defaultSource={Images.thumbPlaceHolder_l}
      style={style.image}
    />
  );
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  image: { ...ApplicationStyles.image.fullWidth16To9, backgroundColor: colors.skeletonColor },
}));
