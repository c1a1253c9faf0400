import { cp, readFile } from 'node:fs/promises';
import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  type ConfigPlugin,
  IOSConfig,
  withAndroidManifest,
  withAppDelegate,
  withDangerousMod,
  withGradleProperties,
  withMainActivity,
  withMainApplication,
  withPodfile,
  withProjectBuildGradle,
  withSettingsGradle,
  withXcodeProject,
} from 'expo/config-plugins';

const { updateAndroidBuildProperty } = AndroidConfig.BuildProperties;

const withGradleProperty = (config: ExpoConfig, name: string, value: string) =>
  withGradleProperties(config, (changed) => {
    updateAndroidBuildProperty(changed.modResults, name, value);
    return changed;
  });

/** Changes the native projects after Expo and the libraries have generated them. */
export const withNativeChanges: ConfigPlugin = (config) =>
  [
    withoutPushLocation,
    withPushIcon,
    withoutDeviceTransfer,
    withHttpClientFactory,
    withBannerAdPackage,
    withReopenedWindowLinks,
    withDarkNavigationBar,
    withoutResponseCache,
    withBackgroundTime,
    withPortraitAlerts,
    withPopoverAnchors,
    withLibraryBuildConfig,
    withManifest,
    withTargetSdkVersion,
  ].reduce((changed, change) => change(changed), config);

/** Leaves out the push library's location code: the app stores would require a reason for it. */
const withoutPushLocation: ConfigPlugin = (config) => {
  const withAndroidChanges = withGradleProperty(config, 'onesignal.disableLocation', 'true');
  return withPodfile(withAndroidChanges, (changed) =>
    replaceInFile(changed, {
      'require File.join': (first) => `ENV['ONESIGNAL_DISABLE_LOCATION'] = 'true'\n${first}`,
    }),
  );
};

/** Copies a file into the Android project. */
const withCopiedAndroidFile = (config: ExpoConfig, source: string, target: string) =>
  withDangerousMod(config, [
    'android',
    async (changed) => {
      const { projectRoot, platformProjectRoot } = changed.modRequest;
      await cp(`${projectRoot}/${source}`, `${platformProjectRoot}/app/src/main/${target}`);
      return changed;
    },
  ]);

const withPushIcon: ConfigPlugin = (config) =>
  // The push library looks for an icon with this name. Its default icon is a bell.
  withCopiedAndroidFile(
    config,
    'App/Images/app/push.png',
    'res/drawable-xxxhdpi/ic_stat_onesignal_default.png',
  );

/** Excludes all data from device transfers. Otherwise, the new phone would receive the old phone's notifications. */
const withoutDeviceTransfer: ConfigPlugin = (config) =>
  withAndroidManifest(
    withCopiedAndroidFile(
      config,
      'phones/data_extraction_rules.xml',
      'res/xml/data_extraction_rules.xml',
    ),
    (changed) => {
      const { $ } = AndroidConfig.Manifest.getMainApplicationOrThrow(changed.modResults);
      // `allowBackup: false` in app.config.ts only prevents cloud backups. These rules also prevent device transfers.
      $['android:dataExtractionRules'] = '@xml/data_extraction_rules';
      // Override the manifests of libraries.
      $['tools:replace'] = 'android:allowBackup,android:dataExtractionRules';
      return changed;
    },
  );

const withHttpClientFactory: ConfigPlugin = (config) => {
  const withSourceFile = withCopiedAndroidFile(
    config,
    'phones/HttpClientFactory.kt',
    'java/phones/HttpClientFactory.kt',
  );
  const provider = 'com.facebook.react.modules.network.OkHttpClientProvider';
  return withMainApplication(withSourceFile, (changed) =>
    replaceInFile(changed, {
      'super.onCreate()': (create) =>
        `${create}\n    ${provider}.setOkHttpClientFactory(phones.HttpClientFactory)`,
    }),
  );
};

const withBannerAdPackage: ConfigPlugin = (config) => {
  const withSourceFile = withCopiedAndroidFile(
    config,
    'phones/BannerAdPackage.kt',
    'java/phones/BannerAdPackage.kt',
  );
  return withMainApplication(withSourceFile, (changed) =>
    replaceInFile(changed, {
      // React Native uses the last package that provides a view, so this package replaces the library's view.
      'PackageList(this).packages.apply {': (list) =>
        `${list}\n          add(phones.BannerAdPackage)`,
    }),
  );
};

/**
 * Makes the app open each link exactly once.
 *
 * - Removes the link when Android recreates the activity or reopens the app from the recent apps.
 * - Stores a link that arrives before the first `onResume`, so that `getInitialLink` returns it.
 */
const withReopenedWindowLinks: ConfigPlugin = (config) =>
  withMainActivity(config, (changed) =>
    replaceInFile(changed, {
      'import android.os.Build\n': (line) => `import android.content.Intent\n${line}`,
      'class MainActivity : ReactActivity() {': (start) => `${start}
  private var wasShown = false

  override fun onResume() {
    super.onResume()
    wasShown = true
  }

  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    if (wasShown) super.onNewIntent(intent)
  }

  override fun onDestroy() {
    super.onDestroy()
    // Notify React Native now. Expo would only do so once the next activity exists.
    reactDelegate?.onHostDestroy()
  }
`,
      'override fun onCreate(savedInstanceState: Bundle?) {': (start) => `${start}
    val isFromRecentApps = intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (isFromRecentApps || savedInstanceState != null) intent = Intent(Intent.ACTION_MAIN)
`,
    }),
  );

/** Updates Android's navigation bar when dark mode changes. React Native only sets its color when the window opens. */
const withDarkNavigationBar: ConfigPlugin = (config) => {
  const updateNavigationBar = `override fun onConfigurationChanged(newConfig: Configuration) {
    super.onConfigurationChanged(newConfig)
    // Before Android 10 the navigation bar has a fixed color.
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.Q) return
    val night = newConfig.uiMode and Configuration.UI_MODE_NIGHT_MASK
    WindowCompat.getInsetsController(window, window.decorView).isAppearanceLightNavigationBars =
      night != Configuration.UI_MODE_NIGHT_YES
  }`;
  return withMainActivity(config, (changed) =>
    replaceInFile(changed, {
      'import android.os.Bundle\n': (line) => `import android.content.res.Configuration\n${line}`,
      'import com.facebook.react.ReactActivity\n': (line) =>
        `import androidx.core.view.WindowCompat\n${line}`,
      'override fun onCreate(': (next) => `${updateNavigationBar}\n\n  ${next}`,
    }),
  );
};

/** Disables the response cache of iOS. The cache isn't encrypted, and responses can contain the user's profile. */
const withoutResponseCache: ConfigPlugin = (config) => {
  const disableCache = `ExpoFetchCustomExtension.setCustomURLSessionConfigurationProvider {
      let configuration = URLSessionConfiguration.default
      configuration.httpCookieAcceptPolicy = .always
      configuration.urlCache = nil
      return configuration
    }`;
  return withAppDelegate(config, (changed) =>
    replaceInFile(changed, {
      'let delegate = ReactNativeDelegate()': (start) => `${disableCache}\n    ${start}`,
    }),
  );
};

/** Keeps the app running for 10 s after it goes to the background, so that pending requests can finish. */
const withBackgroundTime: ConfigPlugin = (config) =>
  withAppDelegate(config, (changed) =>
    replaceInFile(changed, {
      '    reactNativeFactory = factory\n': (line) => `${line}
    NotificationCenter.default.addObserver(
      forName: UIApplication.didEnterBackgroundNotification, object: nil, queue: nil
    ) { _ in
      ProcessInfo.processInfo.performExpiringActivity(withReason: "requests") { isOver in
        if !isOver { Thread.sleep(forTimeInterval: 10) }
      }
    }
`,
    }),
  );

/** Locks alerts to portrait, like the app. iOS shows alerts in a separate window, which would otherwise rotate. */
const withPortraitAlerts: ConfigPlugin = (config) =>
  withAppDelegate(config, (changed) =>
    replaceInFile(changed, {
      '  var reactNativeFactory: RCTReactNativeFactory?\n': (line) => `${line}
  public override func application(
    _ application: UIApplication, supportedInterfaceOrientationsFor window: UIWindow?
  ) -> UIInterfaceOrientationMask {
    if let window, window.windowLevel.rawValue > UIWindow.Level.alert.rawValue,
      let app = self.window?.rootViewController {
      return app.supportedInterfaceOrientations
    }
    return super.application(application, supportedInterfaceOrientationsFor: window)
  }
`,
    }),
  );

const withPopoverAnchors: ConfigPlugin = (config) => {
  const withSourceFile = withXcodeProject(config, async (changed) => {
    const { projectRoot, platformProjectRoot, projectName } = changed.modRequest;
    IOSConfig.XcodeProjectFile.createBuildSourceFile({
      project: changed.modResults,
      nativeProjectRoot: platformProjectRoot,
      filePath: `${projectName}/Popovers.swift`,
      fileContents: await readFile(`${projectRoot}/phones/Popovers.swift`, 'utf8'),
      overwrite: true,
    });
    return changed;
  });
  return withAppDelegate(withSourceFile, (changed) =>
    replaceInFile(changed, {
      ') -> Bool {\n': (start) => `${start}    UIViewController.anchorPopovers()\n`,
    }),
  );
};

const withLibraryBuildConfig: ConfigPlugin = (config) =>
  withProjectBuildGradle(config, (changed) =>
    // Enable `BuildConfig` for all libraries, because the attribution library uses it without enabling it.
    replaceInFile(changed, {
      'apply plugin:': (apply) => `subprojects { p ->
  p.plugins.withId('com.android.library') { p.android.buildFeatures.buildConfig = true }
}

${apply}`,
    }),
  );

/** Package names of apps that web pages can check for. Android hides all other installed apps. */
const queriedApps: readonly string[] = [];

const withManifest: ConfigPlugin = (config) =>
  withAndroidManifest(config, (changed) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(changed.modResults);
    AndroidConfig.Manifest.addMetaDataItemToMainApplication(
      application,
      'com.onesignal.suppressLaunchURLs',
      'true',
    );
    // Avatars and third-party pages can also load over plain http.
    application.$['android:usesCleartextTraffic'] = 'true';
    // The app measures its window once, at launch, so it has to be in portrait from the beginning.
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(changed.modResults);
    activity.$['android:screenOrientation'] = 'portrait';
    Object.assign(application, {
      property: [
        // Without this property, tablets ignore the fixed orientation.
        {
          $: {
            'android:name': 'android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY',
            'android:value': 'true',
          },
        },
        // Remove this property. Two libraries set it to different files, which can fail the build.
        { $: { 'android:name': 'android.adservices.AD_SERVICES_CONFIG', 'tools:node': 'remove' } },
      ],
    });
    const { manifest } = changed.modResults;
    // Declare the camera as optional. Otherwise Google Play hides the app from devices without a camera.
    manifest['uses-feature'] = ['camera', 'camera.autofocus'].map((feature) => ({
      $: { 'android:name': `android.hardware.${feature}`, 'android:required': 'false' },
    }));
    // Android hides the app stores from the app unless their schemes are listed here.
    const stores = ['market', 'appmarket'].map((scheme) => ({
      action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
      data: [{ $: { 'android:scheme': scheme } }],
    }));
    const apps = queriedApps.map((name) => ({ $: { 'android:name': name } }));
    const { queries } = manifest;
    const intent = getDistinct([...queries.flatMap((query) => query.intent ?? []), ...stores]);
    const named = getDistinct([...queries.flatMap((query) => query.package ?? []), ...apps]);
    manifest.queries = [Object.assign({}, ...queries, { intent, package: named })];
    return changed;
  });

/** Keeps the target SDK at 36. With a newer target SDK, Android ignores the app's portrait lock on large screens. */
const withTargetSdkVersion: ConfigPlugin = (config) =>
  withGradleProperty(config, 'android.targetSdkVersion', '36');

/** Removes duplicate entries. If the native project already exists, an earlier run has already added the entries. */
const getDistinct = <Entry>(entries: Entry[]) => [
  ...new Map(entries.map((entry) => [JSON.stringify(entry), entry])).values(),
];

const branchPlugin = '@config-plugins/react-native-branch';
const branchPackages = `'react-native-branch', '${branchPlugin}'`;

/** Adds the attribution library to the app if there is a key. Otherwise, excludes the library from the build. */
export function withAttributionLibrary(
  config: ExpoConfig,
  key: string,
  hosts: string[],
): ExpoConfig {
  if (key) {
    const starting: [string, object] = [
      branchPlugin,
      { apiKey: key, iosUniversalLinkDomains: hosts },
    ];
    return { ...config, plugins: [...(config.plugins ?? []), starting] };
  }
  const withAndroidChanges = withSettingsGradle(config, (changed) =>
    replaceInFile(changed, {
      'expoAutolinking.rnConfigCommand': (command) =>
        `${command} + ['--exclude', ${branchPackages}]`,
      'expoAutolinking.useExpoModules()': (use) =>
        `expoAutolinking.exclude = [${branchPackages}]\n${use}`,
    }),
  );
  return withPodfile(withAndroidChanges, (changed) =>
    replaceInFile(changed, {
      'use_expo_modules!': (use) => `${use}(exclude: [${branchPackages}])`,
      "'react-native-config',": (command) => `${command} '--exclude', ${branchPackages},`,
    }),
  );
}

/** Replaces texts in a file of the native project. Does nothing if an earlier run has replaced them already. */
function replaceInFile<Changed extends { modResults: { contents: string } }>(
  changed: Changed,
  changes: Readonly<Record<string, (text: string) => string>>,
): Changed {
  const file = changed.modResults;
  for (const [text, change] of Object.entries(changes)) {
    if (!file.contents.includes(text))
      throw new Error(`the native project doesn't contain: ${text}`);
    if (file.contents.includes(change(text))) continue;
    file.contents = file.contents.replace(text, change);
  }
  return changed;
}
