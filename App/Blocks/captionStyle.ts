import { CommonStyles } from '@/Themes/CommonStyles';
import { Metrics } from '@/Themes/Metrics';

/** Of maps, clips and previews: the same colour in light and dark. */
export const captionStyle = {
  ...CommonStyles.caption01Photo,
  marginTop: 8,
  marginHorizontal: Metrics.articleDetail.blockHorizontalMargin,
};
