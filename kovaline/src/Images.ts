import { pictures } from '@/Platform/pictures';

export const Images = pictures({
  THUMBNAIL_PLACEHOLDER: require('./images/logo_thumbDefault.png'),
  SERVICE_ENTRANCE_PLACEHOLDER: require('./images/thumb_serviceEntrance.png'),
  PROMOTION_ENTRANCE_PLACEHOLDER: require('./images/thumb_promotionEntrance.png'),
});
