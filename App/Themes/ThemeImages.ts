import { defineImages } from '@/Platform/Media/bundledImages';

/** Images with a light and a dark version. */
export const ThemeImages = {
  logo: defineImages({
    light: require('../Images/logo.png'),
    dark: require('../Images/logo_dark.png'),
  }),
  logoHant: defineImages({
    light: require('../Images/logo_hant.png'),
    dark: require('../Images/logo_hant_dark.png'),
  }),
  clear: defineImages({
    light: require('../Images/clear.png'),
    dark: require('../Images/clear.png'),
  }),
  hotCommentTitleImg: defineImages({
    light: require('../Images/hotCommentTitleImg.png'),
    dark: require('../Images/hotCommentTitleImg_dark.png'),
  }),
  hotCommentTitleImgTra: defineImages({
    light: require('../Images/hotCommentTitleImg_tra.png'),
    dark: require('../Images/hotCommentTitleImg_tra_dark.png'),
  }),
  idfaTutorial: defineImages({
    light: require('../Images/idfaTutorial.png'),
    dark: require('../Images/idfaTutorial_dark.png'),
  }),
  idfaTutorialHant: defineImages({
    light: require('../Images/idfaTutorial_hant.png'),
    dark: require('../Images/idfaTutorial_hant_dark.png'),
  }),
  hotSpotLeftButton: defineImages({
    light: require('../Images/left.png'),
    dark: require('../Images/leftDark.png'),
  }),
  hotSpotRightButton: defineImages({
    light: require('../Images/right.png'),
    dark: require('../Images/rightDark.png'),
  }),
  commentPopupClose: defineImages({
    light: require('../Images/crossCommentPopup.png'),
    dark: require('../Images/crossCommentPopupWhite.png'),
  }),
};
