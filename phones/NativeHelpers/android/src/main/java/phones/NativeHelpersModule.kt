package phones

import android.app.ActivityManager
import android.app.ActivityManager.RunningAppProcessInfo
import android.webkit.WebSettings
import android.webkit.WebStorage
import android.webkit.WebView
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class NativeHelpersModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("NativeHelpers")

    AsyncFunction("clearWebData") {
      WebStorage.getInstance().deleteAllData()
      // All WebViews share one cache, which only a WebView can clear.
      val view = WebView(appContext.reactContext ?: throw Exceptions.ReactContextLost())
      view.clearCache(true)
      view.destroy()
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("getUserAgent") {
      WebSettings.getDefaultUserAgent(appContext.reactContext ?: throw Exceptions.ReactContextLost())
    }

    // Throws if the package isn't installed, or isn't listed in the `<queries>` of this app's manifest.
    AsyncFunction("getPackageVersion") { packageName: String ->
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      context.packageManager.getPackageInfo(packageName, 0).versionName ?: ""
    }

    // React Native's `AppState` only knows the main window, but a full-screen video has a separate window.
    Function("isAppVisible") {
      val process = RunningAppProcessInfo()
      ActivityManager.getMyMemoryState(process)
      process.importance == RunningAppProcessInfo.IMPORTANCE_FOREGROUND ||
        process.importance == RunningAppProcessInfo.IMPORTANCE_VISIBLE
    }
  }
}
