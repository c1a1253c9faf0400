export { getFontScale, UserSettingActions } from './UserSettingRedux';
