export { getGeolocation } from './GeolocationLookup';
export { GeolocationActions } from './GeolocationRedux';
export { checkPermission, shouldAskForPermission } from './PermissionService';
export { arePushNotificationsAllowed, disablePushIfBlocked } from './pushPreference';
export { checkShowPopUpReview } from './ReviewPrompt';
export { ReviewActions } from './ReviewRedux';
export {
  type DoNotDisturbPeriod,
  getFontScale,
  type HourOfDay,
  UserSettingActions,
} from './UserSettingRedux';
export { useOpenSystemSettings } from './useOpenSystemSettings';
export { useTrackingPermission } from './useTrackingPermission';
