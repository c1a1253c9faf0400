package phones

import com.facebook.react.ReactPackage
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.uimanager.ViewManager
import io.invertase.googlemobileads.ReactNativeGoogleMobileAdsBannerAdViewManager
import io.invertase.googlemobileads.common.ReactNativeAdView
import java.util.WeakHashMap

/**
 * Android hands a banner all that it was given once more whenever something of it changes, and for the same request
 * the library would fetch another ad each time. Google takes that for cheating.
 */
object AskedOnce : ReactPackage {
  override fun createViewManagers(reactContext: ReactApplicationContext): List<ViewManager<*, *>> =
    listOf(Banners())
}

private class Banners : ReactNativeGoogleMobileAdsBannerAdViewManager() {
  private val requests = WeakHashMap<ReactNativeAdView, String>()

  override fun setRequest(view: ReactNativeAdView, request: String) {
    if (requests.put(view, request) != request) super.setRequest(view, request)
  }
}
