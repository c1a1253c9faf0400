import { buildConfig } from '@/Backend/buildConfig';
import type { OttCategory } from './OttVideoListRedux';

const picture = (folder: string, name: string) =>
  `https://${buildConfig.WEB_HOSTNAME}/media/ott/category/${folder}/${name}@3x.png`;

const category = (
  code: string,
  title: string,
  color: string,
  folder: string,
  hotHeader = picture(folder, 'main'),
): OttCategory => ({
  code,
  title,
  color,
  sectionHotHeader: hotHeader,
  sectionCommentHeader: picture(folder, 'comment'),
  sectionRecommendationHeader: picture(folder, 'relatedVideo'),
});

/** The programmes when the service does not name them. */
export const builtInCategories: readonly OttCategory[] = [
  category('home', '精選節目', '#f64539', 'vantrels'),
  category('entertainment', '娛樂節目', '#f4a519', 'dorrins'),
  category('plumets', '新聞節目', '#1966ff', 'plumets', ''),
];
