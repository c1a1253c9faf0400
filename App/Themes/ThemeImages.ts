import { pictures } from '@/Platform/pictures';

/** Pictures that follow the appearance: each has a member for every theme. */
export const ThemeImages = {
  logo: pictures({
    light: require('../Images/logo.png'),
    dark: require('../Images/logo_dark.png'),
  }),
  logoHant: pictures({
    light: require('../Images/logo_hant.png'),
    dark: require('../Images/logo_hant_dark.png'),
  }),
  clear: pictures({ light: require('../Images/clear.png'), dark: require('../Images/clear.png') }),
  hotCommentTitleImg: pictures({
    light: require('../Images/hotCommentTitleImg.png'),
    dark: require('../Images/hotCommentTitleImg_dark.png'),
  }),
  hotCommentTitleImgTra: pictures({
    light: require('../Images/hotCommentTitleImg_tra.png'),
    dark: require('../Images/hotCommentTitleImg_tra_dark.png'),
  }),
  idfaTutorial: pictures({
    light: require('../Images/idfaTutorial.png'),
    dark: require('../Images/idfaTutorial_dark.png'),
  }),
  idfaTutorialHant: pictures({
    light: require('../Images/idfaTutorial_hant.png'),
    dark: require('../Images/idfaTutorial_hant_dark.png'),
  }),
  hotSpotLeftButton: pictures({
    light: require('../Images/left.png'),
    dark: require('../Images/leftDark.png'),
  }),
  hotSpotRightButton: pictures({
    light: require('../Images/right.png'),
    dark: require('../Images/rightDark.png'),
  }),
  commentPopupClose: pictures({
    light: require('../Images/crossCommentPopup.png'),
    dark: require('../Images/crossCommentPopupWhite.png'),
  }),
};
