/*
 * Links the `ArticleDetail` route to the component that renders it.
 */
import type { Screens } from '@/Navigation/feature';
import { ArticleDetailScreen } from './ArticleDetailScreen';

export const articleScreens: Screens = {
  ArticleDetail: () => ArticleDetailScreen,
};
