import { cp } from 'node:fs/promises';
import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  withAndroidManifest,
  withDangerousMod,
  withPodfile,
} from 'expo/config-plugins';
import { buildKeys } from './App/Backend/buildKeys.ts';

/** Settings come from the environment of the build; the app falls back to the sandbox for the rest. */
const settings = Object.fromEntries(
  Object.keys(buildKeys).flatMap((key) => {
    const value = process.env[key];
    return value === undefined ? [] : [[key, value]];
  }),
);
const setting = (key: keyof typeof buildKeys) => settings[key] || buildKeys[key];

const linkHosts = [setting('BRANCH_BASE_DOMAIN'), setting('BRANCH_CUSTOM_DOMAIN')];

const config: ExpoConfig = {
  name: 'Vornix',
  slug: 'vornix',
  version: '1.0.0',
  scheme: process.env.URL_SCHEME ?? setting('URL_SCHEME_PROTOCOL_STARTS_WITH'),
  // Videos turn to landscape; everything else is locked to portrait while it runs.
  orientation: 'default',
  icon: './App/Images/app/icon.png',
  ios: {
    bundleIdentifier: 'com.vornix.news',
    buildNumber: '1',
    supportsTablet: true,
    userInterfaceStyle: 'automatic',
    // Tablets keep an orientation only then.
    requireFullScreen: true,
    associatedDomains: linkHosts.map((host) => `applinks:${host}`),
    entitlements: { 'aps-environment': 'development' },
    infoPlist: {
      // Else the share sheet and other parts of the system speak English inside the app.
      CFBundleDevelopmentRegion: 'zh-Hans',
      CFBundleLocalizations: ['zh-Hans', 'zh-Hant'],
      UIBackgroundModes: ['remote-notification'],
      // The app opens the links of pushes itself.
      OneSignal_suppress_launch_urls: true,
      LSApplicationQueriesSchemes: ['itms-apps'],
      // Readers' pictures and pages of others also come by plain http.
      NSAppTransportSecurity: { NSAllowsArbitraryLoads: true },
    },
  },
  android: {
    package: 'com.vornix.news',
    versionCode: 1,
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
    ['expo-secure-store', { faceIDPermission: false }],
    [
      'expo-tracking-transparency',
      { userTrackingPermission: '允许后，我们会为您显示更合您兴趣的内容和广告。' },
    ],
    [
      '@config-plugins/react-native-branch',
      { apiKey: setting('BRANCH_KEY') || 'key_test_none', iosUniversalLinkDomains: linkHosts },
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
  extra: { settings },
};

const withoutPlace = withPodfile(config, (changed) => {
  // The push service would bring code that asks for the place, and the App Store a reason for it.
  const withoutLocation = "ENV['ONESIGNAL_DISABLE_LOCATION'] = 'true'\n";
  changed.modResults.contents = withoutLocation + changed.modResults.contents;
  return changed;
});

const withPushIcon = withDangerousMod(withoutPlace, [
  'android',
  async (changed) => {
    // The push service looks for this name; without it every push carries a bell.
    const icon = 'app/src/main/res/drawable-xxxhdpi/ic_stat_onesignal_default.png';
    const { projectRoot, platformProjectRoot } = changed.modRequest;
    await cp(`${projectRoot}/App/Images/app/push.png`, `${platformProjectRoot}/${icon}`);
    return changed;
  },
]);

export default withAndroidManifest(withPushIcon, (changed) => {
  const application = AndroidConfig.Manifest.getMainApplicationOrThrow(changed.modResults);
  AndroidConfig.Manifest.addMetaDataItemToMainApplication(
    application,
    'com.onesignal.suppressLaunchURLs',
    'true',
  );
  // Readers' pictures and pages of others also come by plain http.
  application.$['android:usesCleartextTraffic'] = 'true';
  // The window is measured once, as it starts. Only a fixed orientation holds from the first moment.
  const activity = AndroidConfig.Manifest.getMainActivityOrThrow(changed.modResults);
  activity.$['android:screenOrientation'] = 'portrait';
  // Tablets keep an orientation only then.
  Object.assign(application, {
    property: [
      {
        $: {
          'android:name': 'android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY',
          'android:value': 'true',
        },
      },
    ],
  });
  // Without being named here, the app stores do not exist for the app.
  changed.modResults.manifest.queries.push(
    ...['market', 'appmarket'].map((scheme) => ({
      intent: [
        {
          action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
          data: [{ $: { 'android:scheme': scheme } }],
        },
      ],
    })),
  );
  return changed;
});
