export const AppConstants = {
  /** What a news list shows when its screen names no category. */
  DEFAULT_ARTICLE_CATEGORY_ID: '1',
  /** The product, as the member functions know it. */
  PRODUCT_ID: 1,
  /** The reader's experiment group until the publisher assigns one. */
  DEFAULT_BUCKET_ID: '00000',
  FACEBOOK_PERMISSIONS: ['public_profile', 'email'],
  /** How many characters a new password may have, both included. */
  passwordPolicy: { lowerBound: 5, upperBound: 8 },
  /** Seconds between two invitations to update. */
  MAX_SOFT_UPDATE_SHOWN_DURATION: 48 * 60 * 60,
  /** Seconds before a code or a reset mail can be asked for again. */
  resendCountdownInSeconds: 60,
} as const;

/** What the setting of the same name is compared with. */
export const ENV = { STAGING: 'staging', PRODUCTION: 'production' } as const;
