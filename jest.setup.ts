// Replace native features by their browser implementation. `browserDevice` controls them.
jest.mock('@/Platform/Ads/ads', () => jest.requireActual('@/Platform/Ads/ads.web'));
// These factories load the `.web` module through `jest.requireActual`, so the real browser code
// runs under the native module's path. The loading happens inside the factory because Babel hoists
// `jest.mock` calls to the top of the file, where imported values don't exist yet.
jest.mock('@/Platform/Linking/attribution', () =>
  jest.requireActual('@/Platform/Linking/attribution.web'),
);
jest.mock('@/Platform/WebPage/cookies', () => jest.requireActual('@/Platform/WebPage/cookies.web'));
jest.mock('@/Platform/deviceInfo', () => jest.requireActual('@/Platform/deviceInfo.web'));
jest.mock('@/Platform/Network/fetchWithBrowserUserAgent', () =>
  jest.requireActual('@/Platform/Network/fetchWithBrowserUserAgent.web'),
);
jest.mock('@/Platform/Linking/links', () => jest.requireActual('@/Platform/Linking/links.web'));
jest.mock('@/Platform/Display/map', () => jest.requireActual('@/Platform/Display/map.web'));
jest.mock('@/Platform/Network/network', () => jest.requireActual('@/Platform/Network/network.web'));
jest.mock('@/Platform/Permissions/permissions', () =>
  jest.requireActual('@/Platform/Permissions/permissions.web'),
);
jest.mock('@/Platform/position', () => jest.requireActual('@/Platform/position.web'));
jest.mock('@/Platform/Push/push', () => jest.requireActual('@/Platform/Push/push.web'));
jest.mock('@/Platform/Dialogs/storeReview', () =>
  jest.requireActual('@/Platform/Dialogs/storeReview.web'),
);
jest.mock('@/Platform/socialSignIn', () => jest.requireActual('@/Platform/socialSignIn.web'));
jest.mock('@/Platform/Permissions/trackingConsent', () =>
  jest.requireActual('@/Platform/Permissions/trackingConsent.web'),
);
jest.mock('@/Platform/WebPage/webPage', () => jest.requireActual('@/Platform/WebPage/webPage.web'));

// Node.js has no `requestIdleCallback`.
jest.mock('@/Platform/waitUntilIdle', () => ({ waitUntilIdle: async () => {} }));
// The IDs are really random, so a test can't expect a fixed value. The mock replaces the whole
// module, so code under test gets nothing but `randomUUID` from it.
jest.mock('@/Platform/uuid', () => ({ randomUUID: jest.requireActual('node:crypto').randomUUID }));

// Native encryption isn't available in tests. Hex encoding makes encrypted data differ from plain text.
jest.mock('@/Platform/Storage/encryption', () => ({
  // Encodes the UTF-8 bytes, two hex digits each: `Hi` becomes `4869`.
  encryptText: async (text: string) => Buffer.from(text).toString('hex'),
  // Input that isn't hex doesn't throw. Node.js stops decoding at the first invalid character, so
  // the plain text `Hi` results in an empty string.
  decryptText: async (text: string) => Buffer.from(text, 'hex').toString(),
}));
