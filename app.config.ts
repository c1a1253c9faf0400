import type { ExpoConfig } from 'expo/config';
import { defaultBuildConfig } from './App/Backend/defaultBuildConfig.ts';
import { adNetworks } from './phones/adNetworks.ts';
import { permissionTexts } from './phones/permissionTexts.ts';
import { privacyManifest } from './phones/privacyManifest.ts';
import { withAttributionLibrary, withNativeChanges } from './phones/projects.ts';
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
  // Videos can rotate to landscape. Everything else is locked to portrait at runtime.
  orientation: 'default',
  icon: './App/Images/app/icon.png',
  ios: {
    bundleIdentifier: 'com.vornix.news',
    buildNumber,
    appleTeamId: process.env.APPLE_TEAM_ID || undefined,
    // The app only uses the system's encryption.
    config: { usesNonExemptEncryption: false },
    supportsTablet: true,
    userInterfaceStyle: 'automatic',
    // Without this setting, iPads ignore a locked orientation.
    requireFullScreen: true,
    associatedDomains: linkHosts.map((host) => `applinks:${host}`),
    entitlements: { 'aps-environment': 'development' },
    privacyManifests: privacyManifest,
    infoPlist: {
      // Without this setting, the share sheet and other system UI are in English inside the app.
      CFBundleDevelopmentRegion: 'zh-Hans',
      CFBundleLocalizations: Object.keys(permissionTexts),
      UIBackgroundModes: ['remote-notification'],
      // The app opens the links of push notifications itself.
      OneSignal_suppress_launch_urls: true,
      LSApplicationQueriesSchemes: ['itms-apps'],
      // Avatars and third-party pages can also load over plain http.
      NSAppTransportSecurity: { NSAllowsArbitraryLoads: true },
      ...permissionTexts['zh-Hans'],
    },
  },
  android: {
    package: 'com.vornix.news',
    versionCode: Number(buildNumber),
    // Backups would be useless: the data is encrypted with a key that never leaves the phone.
    allowBackup: false,
    // Without a key, the app crashes when it shows a map.
    config: { googleMaps: { apiKey: setting('GOOGLE_MAPS_KEY') || 'none' } },
    blockedPermissions: [
      // Remove these permissions. Libraries add them, but the app doesn't need them.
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
        // The app only needs the location while in use. The library would add English texts for the other permissions.
        locationAlwaysAndWhenInUsePermission: false,
        locationAlwaysPermission: false,
        locationFullAccuracyPermission: false,
        motionUsagePermission: false,
      },
    ],
    [
      'react-native-fbsdk-next',
      {
        // Without an ID, the plugin stops the build.
        appID: setting('FACEBOOK_APP_ID') || '0',
        clientToken: setting('FACEBOOK_CLIENT_TOKEN') || '0',
        displayName: 'Vornix',
      },
    ],
    [
      'react-native-google-mobile-ads',
      {
        // Without an ID, the app crashes at launch. These are Google's test IDs.
        androidAppId: setting('ADMOB_APP_ID_ANDROID') || 'ca-app-pub-3940256099942544~3347511713',
        iosAppId: setting('ADMOB_APP_ID_IOS') || 'ca-app-pub-3940256099942544~1458002511',
        skAdNetworkItems: adNetworks,
      },
    ],
    [
      '@react-native-google-signin/google-signin',
      {
        // Google's URL scheme is the reversed client ID. Without a scheme, the plugin stops the build.
        iosUrlScheme: (setting('GOOGLE_IOS_CLIENT_ID') || 'none.apps.googleusercontent.com')
          .split('.')
          .reverse()
          .join('.'),
      },
    ],
  ],
  // Puts code that several lazy chunks share into separate chunks. Otherwise the browser would load it at launch.
  experiments: { chunking: { mode: 'granular' } },
  extra: { settings },
};

export default withAttributionLibrary(withNativeChanges(config), setting('BRANCH_KEY'), linkHosts);
