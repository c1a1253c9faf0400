/**
 * The settings of a build, each with the value that holds when the environment of the build does not
 * name it. A value that begins with "/api/" is played by the sandbox.
 */
export const buildKeys = {
  /** "staging" or "production". */
  ENV: 'staging',
  /** Where phones find the sandbox; in the browser it is the page's own address. */
  SANDBOX_URL: 'http://localhost:4700',

  APP_API_BASE_URL: '/api/APP_API',
  NEWSFEED_API_BASE_URL: '/api/NEWSFEED_API',
  VX_NEWSFEED_API_BASE_URL: '/api/VX_NEWSFEED_API',
  AUTH_API_BASE_URL: '/api/AUTH_API',
  ACCOUNTS_API_BASE_URL: '/api/ACCOUNTS_API',
  VX_PROFILE_API_BASE_URL: '/api/VX_PROFILE_API',
  VXK_API_BASE_URL: '/api/VXK_API',
  COMMENT_API_BASE_URL: '/api/COMMENT_API',
  VX_HOT_COMMENT_API_BASE_URL: '/api/VX_HOT_COMMENT_API',
  VX_HOT_COMMENT_LIST_API_BASE_URL: '/api/VX_HOT_COMMENT_LIST_API',
  CURRENCY_API_BASE_URL: '/api/CURRENCY_API',
  OTT_API_BASE_URL: '/api/OTT_API',
  TICKET_API_BASE_URL: '/api/TICKET_API',
  PUA_API_BASE_URL: '/api/PUA_API',
  PRM_API_BASE_URL: '/api/PRM_API',
  TRACK_BASE_URL: '/api/TRACK',
  ZENDESK_API: '/api/ZENDESK_API',
  REMOTE_CONFIG_API_BASE_URL: '/api/REMOTE_CONFIG_API',

  MENU_ID: '1',
  AUTH_API_SECRET_KEY: '',

  /** The scheme of links that open the app begins so. */
  URL_SCHEME_PROTOCOL_STARTS_WITH: 'zabro',
  WEB_HOSTNAME: 'www.vornix.localhost',
  VX_WEB_HOSTNAME: 'vx.vornix.localhost',
  BRANCH_BASE_DOMAIN: 'vornix.branch.localhost',
  BRANCH_CUSTOM_DOMAIN: 'link.vornix.localhost',

  SITE_ID_IOS: '1',
  SITE_ID_ANDROID: '2',
};
