import type { ExpoConfig } from 'expo/config';

type Manifest = NonNullable<ExpoConfig['ios']>['privacyManifests'];

const work = ['AppFunctionality'];
const reports = ['Analytics'];
const both = [...work, ...reports];

/** What the app tells the publisher of his readers, in Apple's words, and what for. */
const collected = {
  UserID: both,
  DeviceID: both,
  Name: work,
  EmailAddress: work,
  PhoneNumber: work,
  // A member's birthday, gender and district.
  OtherDataTypes: work,
  // His picture.
  PhotosorVideos: work,
  // Comments.
  OtherUserContent: work,
  // What he writes to the help desk.
  CustomerSupport: work,
  // Tickets, and what he pays in points.
  PurchaseHistory: work,
  PreciseLocation: both,
  SearchHistory: both,
  // Web pages that he opens in the app.
  BrowsingHistory: reports,
  ProductInteraction: reports,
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
