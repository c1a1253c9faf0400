import { Pressable } from 'react-native';
import { useNavigation } from '@/Navigation/useNavigation';
import type { Article } from '@/News';
import { ArticleMainImage } from './ArticleMainImage';

/** The main image. A tap opens it in the article's image viewer. */
export function MainImageButton({ article }: { article: Article }) {
  const { navigate } = useNavigation();
  const { articleId, mainImage } = article;
  const open = () =>
    navigate('ArticleDetailPhotoStoryV2', { articleId, mediaId: mainImage.media_id ?? 0 });
  return (
    <Pressable accessible={false} onPress={open}>
      <ArticleMainImage article={article} />
    </Pressable>
  );
}
