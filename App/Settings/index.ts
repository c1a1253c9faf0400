export { UserSettingActions } from './UserSettingRedux';
