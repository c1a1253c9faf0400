import type { Screens } from '@/Navigation/feature';
import { ArticleDetailScreen } from './ArticleDetailScreen';
import { BookmarkScreen } from './BookmarkScreen';

export const articleScreens: Screens = {
  ArticleDetail: () => ArticleDetailScreen,
  Bookmark: () => BookmarkScreen,
};
