/*
 * Builds a fixed list of programmes whose header images are loaded from the app's web host.
 */
import { buildConfig } from '@/Backend/buildConfig';
import type { OttCategory } from './OttVideoListRedux';

const getCategoryImageUrl = (folder: string, name: string) =>
  `https://${buildConfig.WEB_HOSTNAME}/media/ott/category/${folder}/${name}@3x.png`;

/**
 * The hot header is the `main` image of the folder unless the caller passes its own value, as
 * `plumets` does.
 */
const createCategory = (
  code: string,
  title: string,
  color: string,
  folder: string,
  hotHeader = getCategoryImageUrl(folder, 'main'),
): OttCategory => ({
  code,
  title,
  color,
  sectionHotHeader: hotHeader,
  sectionCommentHeader: getCategoryImageUrl(folder, 'comment'),
  sectionRecommendationHeader: getCategoryImageUrl(folder, 'relatedVideo'),
});

/** The programmes that are shown if the request for them fails. */
export const builtInCategories: readonly OttCategory[] = [
  createCategory('home', '精選節目', '#f64539', 'vantrels'),
  createCategory('entertainment', '娛樂節目', '#f4a519', 'dorrins'),
  createCategory('plumets', '新聞節目', '#1966ff', 'plumets', ''),
];
