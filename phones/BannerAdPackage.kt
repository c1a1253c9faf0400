package phones

import com.facebook.react.ReactPackage
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.uimanager.ViewManager
import io.invertase.googlemobileads.ReactNativeGoogleMobileAdsBannerAdViewManager
import io.invertase.googlemobileads.common.ReactNativeAdView
import java.util.WeakHashMap

/** Prevents banners from repeating an ad request, because Google treats that as fraud. */
object BannerAdPackage : ReactPackage {
  override fun createViewManagers(reactContext: ReactApplicationContext): List<ViewManager<*, *>> =
    listOf(BannerAdViewManager())
}

private class BannerAdViewManager : ReactNativeGoogleMobileAdsBannerAdViewManager() {
  private val lastRequests = WeakHashMap<ReactNativeAdView, String>()

  // Whenever a prop of the banner changes, React Native sets all props again.
  override fun setRequest(view: ReactNativeAdView, request: String) {
    if (lastRequests.put(view, request) != request) super.setRequest(view, request)
  }
}
