export { checkShowPopUpReview } from './ReviewPrompt';
export { getFontScale, UserSettingActions } from './UserSettingRedux';
