import { CommonStyles } from '@/Themes/CommonStyles';
import { Metrics } from '@/Themes/Metrics';

/** Caption style of maps, motion graphics and previews. The color is the same in light and dark mode. */
export const captionStyle = {
  ...CommonStyles.caption01Photo,
  marginTop: 8,
  marginHorizontal: Metrics.articleDetail.blockHorizontalMargin,
};
