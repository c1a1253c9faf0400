import type { ExpoConfig } from 'expo/config';

type Manifest = NonNullable<ExpoConfig['ios']>['privacyManifests'];

const appFunctionality = ['AppFunctionality'];
const analytics = ['Analytics'];
const allPurposes = [...appFunctionality, ...analytics];

/** The data that the app collects, by Apple's data type, with the purposes. */
const collectedData = {
  UserID: allPurposes,
  DeviceID: allPurposes,
  Name: appFunctionality,
  EmailAddress: appFunctionality,
  PhoneNumber: appFunctionality,
  // A member's birthday, gender and district.
  OtherDataTypes: appFunctionality,
  // A member's avatar.
  PhotosorVideos: appFunctionality,
  // Comments.
  OtherUserContent: appFunctionality,
  // Messages to the help desk.
  CustomerSupport: appFunctionality,
  // Tickets that a member has ordered, and payments with points.
  PurchaseHistory: appFunctionality,
  PreciseLocation: allPurposes,
  SearchHistory: allPurposes,
  // Web pages opened in the app.
  BrowsingHistory: analytics,
  ProductInteraction: analytics,
};

/** The app's privacy manifest for Apple. Libraries have their own, with their reasons for using restricted APIs. */
export const privacyManifest: Manifest = {
  // Must be false, as Apple rejects `true` without a list of tracking domains.
  NSPrivacyTracking: false,
  NSPrivacyCollectedDataTypes: Object.entries(collectedData).map(([type, purposes]) => ({
    NSPrivacyCollectedDataType: `NSPrivacyCollectedDataType${type}`,
    NSPrivacyCollectedDataTypeLinked: true,
    NSPrivacyCollectedDataTypeTracking: false,
    NSPrivacyCollectedDataTypePurposes: purposes.map(
      (purpose) => `NSPrivacyCollectedDataTypePurpose${purpose}`,
    ),
  })),
};
