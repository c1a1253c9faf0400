export const AppConstants = {
  /** Used for a news list if the route specifies no category. */
  DEFAULT_ARTICLE_CATEGORY_ID: '1',
  /** Identifies the app to the member API. */
  PRODUCT_ID: 1,
  /** The user's A/B test group until the remote config assigns one. */
  DEFAULT_BUCKET_ID: '00000',
  FACEBOOK_PERMISSIONS: ['public_profile', 'email'],
  /** Minimum and maximum length of a new password. */
  passwordPolicy: { lowerBound: 5, upperBound: 8 },
  /** Minimum time between two prompts for an optional update, in seconds. */
  MAX_SOFT_UPDATE_SHOWN_DURATION: 48 * 60 * 60,
  /** Seconds before the user can request another one-time code or password reset email. */
  resendCountdownInSeconds: 60,
} as const;

/** Values of the build setting `ENV`. */
export const ENV = { STAGING: 'staging', PRODUCTION: 'production' } as const;
