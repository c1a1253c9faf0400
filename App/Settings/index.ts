export { getGeolocation } from './GeolocationLookup';
export { GeolocationActions } from './GeolocationRedux';
export {
  checkPermission,
  getLastRequestTime,
  PERMISSION_RESPONSES,
  shouldAskForPermission,
} from './PermissionService';
export { checkShowPopUpReview } from './ReviewPrompt';
export { getFontScale, UserSettingActions } from './UserSettingRedux';
