import type { ExpoConfig } from 'expo/config';
import { defaultBuildConfig } from './App/Backend/defaultBuildConfig.ts';
import { adNetworks } from './phones/adNetworks.ts';
import { permissionTexts } from './phones/permissionTexts.ts';
import { privacyManifest } from './phones/privacyManifest.ts';
import { withAttribution, withNativeChanges } from './phones/projects.ts';
import { readSettings } from './phones/settings.ts';

const settings = readSettings(process.env);
const setting = (key: keyof typeof defaultBuildConfig) => settings[key] ?? defaultBuildConfig[key];
const buildNumber = process.env.BUILD_NUMBER || '1';

const linkHosts = [setting('BRANCH_BASE_DOMAIN'), setting('BRANCH_CUSTOM_DOMAIN')];

const config: ExpoConfig = {
  name: 'Vornix',
  slug: 'vornix',
  version: '1.0.0',
  scheme: process.env.URL_SCHEME || setting('URL_SCHEME_PROTOCOL_STARTS_WITH'),
  // Videos turn to landscape; everything else is locked to portrait while it runs.
  orientation: 'default',
  icon: './App/Images/app/icon.png',
  ios: {
    bundleIdentifier: 'com.vornix.news',
    buildNumber,
    appleTeamId: process.env.APPLE_TEAM_ID || undefined,
    // What the app encrypts, it encrypts by the system's means.
    config: { usesNonExemptEncryption: false },
    supportsTablet: true,
    userInterfaceStyle: 'automatic',
    // Tablets keep an orientation only then.
    requireFullScreen: true,
    associatedDomains: linkHosts.map((host) => `applinks:${host}`),
    entitlements: { 'aps-environment': 'development' },
    privacyManifests: privacyManifest,
    infoPlist: {
      // Else the share sheet and other parts of the system speak English inside the app.
      CFBundleDevelopmentRegion: 'zh-Hans',
      CFBundleLocalizations: Object.keys(permissionTexts),
      UIBackgroundModes: ['remote-notification'],
      // The app opens the links of pushes itself.
      OneSignal_suppress_launch_urls: true,
      LSApplicationQueriesSchemes: ['itms-apps'],
      // Readers' pictures and pages of others also come by plain http.
      NSAppTransportSecurity: { NSAllowsArbitraryLoads: true },
      ...permissionTexts['zh-Hans'],
    },
  },
  android: {
    package: 'com.vornix.news',
    versionCode: Number(buildNumber),
    // Nothing of use could come back: the key to it stays on the phone.
    allowBackup: false,
    // Without one a map ends the app.
    config: { googleMaps: { apiKey: setting('GOOGLE_MAPS_KEY') || 'none' } },
    blockedPermissions: [
      // Libraries ask for them.
      'android.permission.RECORD_AUDIO',
      'android.permission.SYSTEM_ALERT_WINDOW',
    ],
    adaptiveIcon: { foregroundImage: './App/Images/app/adaptive.png', backgroundColor: '#ffffff' },
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        data: linkHosts.map((host) => ({ scheme: 'https', host })),
        category: ['BROWSABLE', 'DEFAULT'],
      },
    ],
  },
  web: {
    favicon: './App/Images/app/favicon.png',
    bundler: 'metro',
    output: 'single',
    lang: 'zh-Hans',
  },
  locales: Object.fromEntries(
    Object.entries(permissionTexts).map(([script, ios]) => [script, { ios }]),
  ),
  // The phone projects need a value for each key; the app uses no service whose key is not set.
  plugins: [
    [
      'expo-splash-screen',
      {
        image: './App/Images/app/splash.png',
        backgroundColor: '#ffffff',
        dark: { backgroundColor: '#111111' },
      },
    ],
    ['expo-screen-orientation', { initialOrientation: 'PORTRAIT' }],
    ['expo-secure-store', { faceIDPermission: false, configureAndroidBackup: false }],
    ['expo-camera', { recordAudioAndroid: false }],
    'expo-tracking-transparency',
    [
      'expo-location',
      {
        // The app asks only while it is used, and the library would name the rest in English.
        locationAlwaysAndWhenInUsePermission: false,
        locationAlwaysPermission: false,
        locationFullAccuracyPermission: false,
        motionUsagePermission: false,
      },
    ],
    [
      'react-native-fbsdk-next',
      {
        appID: setting('FACEBOOK_APP_ID') || '0',
        clientToken: setting('FACEBOOK_CLIENT_TOKEN') || '0',
        displayName: 'Vornix',
      },
    ],
    [
      'react-native-google-mobile-ads',
      {
        // Without an id the app ends at once; these are the ones that Google gives out for trying.
        androidAppId: setting('ADMOB_APP_ID_ANDROID') || 'ca-app-pub-3940256099942544~3347511713',
        iosAppId: setting('ADMOB_APP_ID_IOS') || 'ca-app-pub-3940256099942544~1458002511',
        skAdNetworkItems: adNetworks,
      },
    ],
    [
      '@react-native-google-signin/google-signin',
      {
        // Google names the scheme after the client id, turned round.
        iosUrlScheme: (setting('GOOGLE_IOS_CLIENT_ID') || 'none.apps.googleusercontent.com')
          .split('.')
          .reverse()
          .join('.'),
      },
    ],
  ],
  // Else what two later parts of the browser's code share would come with every start.
  experiments: { chunking: { mode: 'granular' } },
  extra: { settings },
};

export default withAttribution(withNativeChanges(config), setting('BRANCH_KEY'), linkHosts);
