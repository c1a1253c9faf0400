package phones

import com.facebook.react.modules.network.OkHttpClientFactory
import com.facebook.react.modules.network.OkHttpClientProvider
import java.io.IOException
import java.net.Inet6Address
import java.net.Socket
import java.net.SocketTimeoutException
import java.util.concurrent.TimeUnit
import okhttp3.Dns
import okhttp3.Interceptor
import okhttp3.OkHttpClient
import okhttp3.Protocol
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
    OkHttpClientProvider.createClientBuilder()
      .addInterceptor(this)
      .addNetworkInterceptor(LookFirst)
      .dns(OldFirst)
      // For each address of a server. React Native would wait for the first one without end.
      .connectTimeout(5, TimeUnit.SECONDS)
      // An HTTP/2 connection that fell silent, as in a lift, would else be used for good.
      .pingInterval(20, TimeUnit.SECONDS)
      .build()

  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    val body = request.body ?: return chain.proceed(request)
    val once = request.newBuilder().method(request.method, OneShot(body)).build()
    repeat(MOST_AT_REST) {
      try {
        return chain.proceed(once)
      } catch (_: NotSent) {}
    }
    return chain.proceed(once)
  }
}

/** Many a Wi-Fi has IPv6 that leads nowhere, and the client takes one address after the other. */
private object OldFirst : Dns {
  override fun lookup(hostname: String) =
    Dns.SYSTEM.lookup(hostname).sortedBy { it is Inet6Address }
}

private class OneShot(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()
  override fun contentLength() = body.contentLength()
  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)
  override fun isOneShot() = true
}

/** So many connections the client keeps for later. */
private const val MOST_AT_REST = 5

private class NotSent : IOException("The server has closed the connection")

/** Servers close what rests, many after 5 s. The client itself looks only after 10 s, and would send into the void. */
private object LookFirst : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    val connection = chain.connection()
    // With HTTP/2 the client hears of the end by itself.
    val isBlind = request.body is OneShot && connection?.protocol() == Protocol.HTTP_1_1
    if (isBlind && isClosed(connection.socket())) throw NotSent()
    return chain.proceed(request)
  }
}

/** A server says nothing unasked: whatever there is to read is the end. */
private fun isClosed(socket: Socket): Boolean =
  try {
    val patience = socket.soTimeout
    socket.soTimeout = 1
    try {
      socket.getInputStream().read()
    } finally {
      socket.soTimeout = patience
    }
    true
  } catch (_: SocketTimeoutException) {
    false
  } catch (_: IOException) {
    true
  }
