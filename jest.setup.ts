// What only a phone has is played as in the browser build; `browserDevice` sets it.
jest.mock('@/Platform/ads', () => jest.requireActual('@/Platform/ads.web'));
jest.mock('@/Platform/attribution', () => jest.requireActual('@/Platform/attribution.web'));
jest.mock('@/Platform/cookies', () => jest.requireActual('@/Platform/cookies.web'));
jest.mock('@/Platform/deviceInfo', () => jest.requireActual('@/Platform/deviceInfo.web'));
jest.mock('@/Platform/fetchAsBrowser', () => jest.requireActual('@/Platform/fetchAsBrowser.web'));
jest.mock('@/Platform/links', () => jest.requireActual('@/Platform/links.web'));
jest.mock('@/Platform/map', () => jest.requireActual('@/Platform/map.web'));
jest.mock('@/Platform/network', () => jest.requireActual('@/Platform/network.web'));
jest.mock('@/Platform/permissions', () => jest.requireActual('@/Platform/permissions.web'));
jest.mock('@/Platform/position', () => jest.requireActual('@/Platform/position.web'));
jest.mock('@/Platform/push', () => jest.requireActual('@/Platform/push.web'));
jest.mock('@/Platform/rating', () => jest.requireActual('@/Platform/rating.web'));
jest.mock('@/Platform/socialSignIn', () => jest.requireActual('@/Platform/socialSignIn.web'));
jest.mock('@/Platform/trackingConsent', () => jest.requireActual('@/Platform/trackingConsent.web'));
jest.mock('@/Platform/webPage', () => jest.requireActual('@/Platform/webPage.web'));

// Node doesn't tell when it is.
jest.mock('@/Platform/whenIdle', () => ({ whenIdle: async () => {} }));
jest.mock('@/Platform/uuid', () => ({ randomUUID: jest.requireActual('node:crypto').randomUUID }));

// The system's secure store and its ciphers are not there; what is stored stays unreadable at a glance.
jest.mock('@/Platform/secretText', () => ({
  encryptText: async (text: string) => Buffer.from(text).toString('hex'),
  decryptText: async (text: string) => Buffer.from(text, 'hex').toString(),
}));
