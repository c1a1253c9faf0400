/*
 * Registers the widgets' bundled placeholder images. Metro resolves `require` statically, so the
 * paths must be literal strings.
 */
import { defineImages } from '@/Platform/Media/bundledImages';

export const Images = defineImages({
  THUMBNAIL_PLACEHOLDER: require('./images/logo_thumbDefault.png'),
  SERVICE_ENTRANCE_PLACEHOLDER: require('./images/thumb_serviceEntrance.png'),
  PROMOTION_ENTRANCE_PLACEHOLDER: require('./images/thumb_promotionEntrance.png'),
});
