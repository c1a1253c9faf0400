package phones

import com.facebook.react.modules.network.OkHttpClientFactory
import com.facebook.react.modules.network.OkHttpClientProvider
import okhttp3.Interceptor
import okhttp3.OkHttpClient
import okhttp3.RequestBody
import okhttp3.Response
import okio.BufferedSink

/**
 * Android's client silently repeats a request when its connection breaks, as between two networks. One that
 * carries something must go out once: the payment in it may have been booked. Nor does it follow a 307 or 308,
 * which asks for the same again elsewhere: the caller hears of it.
 *
 * React Native's own client also caches answers. This one doesn't: the app keeps by itself what it needs.
 */
object SentOnce : OkHttpClientFactory, Interceptor {
  override fun createNewNetworkModuleClient(): OkHttpClient =
    OkHttpClientProvider.createClientBuilder().addInterceptor(this).build()

  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    val body = request.body ?: return chain.proceed(request)
    return chain.proceed(request.newBuilder().method(request.method, OneShot(body)).build())
  }
}

private class OneShot(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()
  override fun contentLength() = body.contentLength()
  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)
  override fun isOneShot() = true
}
