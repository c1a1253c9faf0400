import type { ExpoConfig } from 'expo/config';

type Manifest = NonNullable<ExpoConfig['ios']>['privacyManifests'];

const appFunctionality = ['AppFunctionality'];
const analytics = ['Analytics'];
const both = [...appFunctionality, ...analytics];

/** What the app tells the publisher of his readers, in Apple's words, and what for. */
const collected = {
  UserID: both,
  DeviceID: both,
  Name: appFunctionality,
  EmailAddress: appFunctionality,
  PhoneNumber: appFunctionality,
  // A member's birthday, gender and district.
  OtherDataTypes: appFunctionality,
  // His picture.
  PhotosorVideos: appFunctionality,
  // Comments.
  OtherUserContent: appFunctionality,
  // What he writes to the help desk.
  CustomerSupport: appFunctionality,
  // Tickets, and what he pays in points.
  PurchaseHistory: appFunctionality,
  PreciseLocation: both,
  SearchHistory: both,
  // Web pages that he opens in the app.
  BrowsingHistory: analytics,
  ProductInteraction: analytics,
};

/** For the App Store. Libraries say the same of themselves, and why they need what Apple wants a reason for. */
export const privacyManifest: Manifest = {
  // Apple refuses "true" without the names of servers that track.
  NSPrivacyTracking: false,
  NSPrivacyCollectedDataTypes: Object.entries(collected).map(([type, purposes]) => ({
    NSPrivacyCollectedDataType: `NSPrivacyCollectedDataType${type}`,
    NSPrivacyCollectedDataTypeLinked: true,
    NSPrivacyCollectedDataTypeTracking: false,
    NSPrivacyCollectedDataTypePurposes: purposes.map(
      (purpose) => `NSPrivacyCollectedDataTypePurpose${purpose}`,
    ),
  })),
};
