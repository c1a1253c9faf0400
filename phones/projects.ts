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

/** What the phone projects need beyond what Expo and the libraries write into them. */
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

/** The push service would bring code that asks for the place, and stores want a reason for that. */
const withoutPushLocation: ConfigPlugin = (config) => {
  const onAndroid = withGradleProperty(config, 'onesignal.disableLocation', 'true');
  return withPodfile(onAndroid, (changed) =>
    replaceInFile(changed, {
      'require File.join': (first) => `ENV['ONESIGNAL_DISABLE_LOCATION'] = 'true'\n${first}`,
    }),
  );
};

/** Gives Android a file of ours. */
const withAndroidFile = (config: ExpoConfig, source: string, target: string) =>
  withDangerousMod(config, [
    'android',
    async (changed) => {
      const { projectRoot, platformProjectRoot } = changed.modRequest;
      await cp(`${projectRoot}/${source}`, `${platformProjectRoot}/app/src/main/${target}`);
      return changed;
    },
  ]);

const withPushIcon: ConfigPlugin = (config) =>
  // The push service looks for this name; without it every push carries a bell.
  withAndroidFile(
    config,
    'App/Images/app/push.png',
    'res/drawable-xxxhdpi/ic_stat_onesignal_default.png',
  );

/** The push service's settings would come along to another phone, which would take over the reader's pushes. */
const withoutDeviceTransfer: ConfigPlugin = (config) =>
  withAndroidManifest(
    withAndroidFile(config, 'phones/transfer.xml', 'res/xml/transfer.xml'),
    (changed) => {
      const { $ } = AndroidConfig.Manifest.getMainApplicationOrThrow(changed.modResults);
      // `allowBackup` in app.config.ts keeps them out of the cloud alone.
      $['android:dataExtractionRules'] = '@xml/transfer';
      // Whatever a library says.
      $['tools:replace'] = 'android:allowBackup,android:dataExtractionRules';
      return changed;
    },
  );

const withHttpClientFactory: ConfigPlugin = (config) => {
  const withClass = withAndroidFile(config, 'phones/SentOnce.kt', 'java/phones/SentOnce.kt');
  const provider = 'com.facebook.react.modules.network.OkHttpClientProvider';
  return withMainApplication(withClass, (changed) =>
    replaceInFile(changed, {
      'super.onCreate()': (create) =>
        `${create}\n    ${provider}.setOkHttpClientFactory(phones.SentOnce)`,
    }),
  );
};

const withBannerAdPackage: ConfigPlugin = (config) => {
  const withClass = withAndroidFile(config, 'phones/AskedOnce.kt', 'java/phones/AskedOnce.kt');
  return withMainApplication(withClass, (changed) =>
    replaceInFile(changed, {
      // Of two that bring the same view the last one counts.
      'PackageList(this).packages.apply {': (list) => `${list}\n          add(phones.AskedOnce)`,
    }),
  );
};

/**
 * Android may make the app's window anew, or all of the app. It then hands over the window's first link once more,
 * and a new one so early that React Native loses it: the app asks for that itself.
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
    // Expo tells React Native only when the next window is there.
    reactDelegate?.onHostDestroy()
  }
`,
      'override fun onCreate(savedInstanceState: Bundle?) {': (start) => `${start}
    val isFromHistory = intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (isFromHistory || savedInstanceState != null) intent = Intent(Intent.ACTION_MAIN)
`,
    }),
  );

/**
 * React Native tells Android only as the window opens whether the app is dark. Later the strip behind the three
 * buttons would stay white.
 */
const withDarkNavigationBar: ConfigPlugin = (config) => {
  const follow = `override fun onConfigurationChanged(newConfig: Configuration) {
    super.onConfigurationChanged(newConfig)
    // Before Android 10 the strip has a colour of its own.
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
      'override fun onCreate(': (next) => `${follow}\n\n  ${next}`,
    }),
  );
};

/** Some hold the reader's profile, and whoever has the phone could read it. The app itself keeps what it needs. */
const withoutResponseCache: ConfigPlugin = (config) => {
  const keepNone = `ExpoFetchCustomExtension.setCustomURLSessionConfigurationProvider {
      let configuration = URLSessionConfiguration.default
      configuration.httpCookieAcceptPolicy = .always
      configuration.urlCache = nil
      return configuration
    }`;
  return withAppDelegate(config, (changed) =>
    replaceInFile(changed, {
      'let delegate = ReactNativeDelegate()': (start) => `${keepNone}\n    ${start}`,
    }),
  );
};

/** An iPhone rests as soon as the reader leaves, and a comment or a payment on its way would have no answer. */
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

/** An alert has a window of its own, which turns with the phone: it would lie sideways over the upright app. */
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
  const withClass = withXcodeProject(config, async (changed) => {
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
  return withAppDelegate(withClass, (changed) =>
    replaceInFile(changed, {
      ') -> Bool {\n': (start) => `${start}    UIViewController.placePopovers()\n`,
    }),
  );
};

const withLibraryBuildConfig: ConfigPlugin = (config) =>
  withProjectBuildGradle(config, (changed) =>
    // This class is made only for libraries that ask for it, and that of attribution forgets to.
    replaceInFile(changed, {
      'apply plugin:': (apply) => `subprojects { p ->
  p.plugins.withId('com.android.library') { p.android.buildFeatures.buildConfig = true }
}

${apply}`,
    }),
  );

/** Other apps that web pages may ask for, by their packages' names. Android tells of no others. */
const queriedApps: readonly string[] = [];

const withManifest: ConfigPlugin = (config) =>
  withAndroidManifest(config, (changed) => {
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
    Object.assign(application, {
      property: [
        // Tablets keep an orientation only then.
        {
          $: {
            'android:name': 'android.window.PROPERTY_COMPAT_ALLOW_RESTRICTED_RESIZABILITY',
            'android:value': 'true',
          },
        },
        // Two libraries name a file of their own for this, which can stop the build. Google has given up what it opened.
        { $: { 'android:name': 'android.adservices.AD_SERVICES_CONFIG', 'tools:node': 'remove' } },
      ],
    });
    const { manifest } = changed.modResults;
    // Else the store hides the app from devices without them.
    manifest['uses-feature'] = ['camera', 'camera.autofocus'].map((feature) => ({
      $: { 'android:name': `android.hardware.${feature}`, 'android:required': 'false' },
    }));
    // Without being named here, the app stores do not exist for the app.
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

/**
 * Expo raises it without a word. From 37 on, tablets and unfolded phones turn the app whatever the manifest says, and
 * divide its window.
 */
const withTargetSdkVersion: ConfigPlugin = (config) =>
  withGradleProperty(config, 'android.targetSdkVersion', '36');

/** A manifest that was written before has ours already. */
const getDistinct = <Entry>(entries: Entry[]) => [
  ...new Map(entries.map((entry) => [JSON.stringify(entry), entry])).values(),
];

const branchPlugin = '@config-plugins/react-native-branch';
const branchPackages = `'react-native-branch', '${branchPlugin}'`;

/** The attribution library runs from the first moment on, so only an app with a key has it. */
export function withAttribution(config: ExpoConfig, key: string, hosts: string[]): ExpoConfig {
  if (key) {
    const starting: [string, object] = [
      branchPlugin,
      { apiKey: key, iosUniversalLinkDomains: hosts },
    ];
    return { ...config, plugins: [...(config.plugins ?? []), starting] };
  }
  const onAndroid = withSettingsGradle(config, (changed) =>
    replaceInFile(changed, {
      'expoAutolinking.rnConfigCommand': (command) =>
        `${command} + ['--exclude', ${branchPackages}]`,
      'expoAutolinking.useExpoModules()': (use) =>
        `expoAutolinking.exclude = [${branchPackages}]\n${use}`,
    }),
  );
  return withPodfile(onAndroid, (changed) =>
    replaceInFile(changed, {
      'use_expo_modules!': (use) => `${use}(exclude: [${branchPackages}])`,
      "'react-native-config',": (command) => `${command} '--exclude', ${branchPackages},`,
    }),
  );
}

/** Changes texts of a project's file. One that was written before may have them already. */
function replaceInFile<Changed extends { modResults: { contents: string } }>(
  changed: Changed,
  changes: Readonly<Record<string, (text: string) => string>>,
): Changed {
  const file = changed.modResults;
  for (const [text, change] of Object.entries(changes)) {
    if (!file.contents.includes(text)) throw new Error(`the project has no ${text}`);
    if (file.contents.includes(change(text))) continue;
    file.contents = file.contents.replace(text, change);
  }
  return changed;
}
