package phones

import com.facebook.react.ReactPackage
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.uimanager.ViewManager
import io.invertase.googlemobileads.ReactNativeGoogleMobileAdsBannerAdViewManager
import io.invertase.googlemobileads.common.ReactNativeAdView
import java.util.WeakHashMap

/**
 * On Android, a banner receives all its props again whenever one of them changes, and the library then requests
 * another ad. Google treats that as fraud, so this view manager ignores unchanged requests.
 */
object BannerAdPackage : ReactPackage {
  override fun createViewManagers(reactContext: ReactApplicationContext): List<ViewManager<*, *>> =
    listOf(BannerAdViewManager())
}

private class BannerAdViewManager : ReactNativeGoogleMobileAdsBannerAdViewManager() {
  private val lastRequests = WeakHashMap<ReactNativeAdView, String>()

  override fun setRequest(view: ReactNativeAdView, request: String) {
    if (lastRequests.put(view, request) != request) super.setRequest(view, request)
  }
}
