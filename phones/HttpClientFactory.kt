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
 * Creates the HTTP client for React Native's requests. The client never repeats a request with a body, because the
 * server may already have processed it, for example a payment.
 */
object HttpClientFactory : OkHttpClientFactory, Interceptor {
  override fun createNewNetworkModuleClient(): OkHttpClient =
    // No response cache, because the app stores what it needs.
    OkHttpClientProvider.createClientBuilder()
      .addInterceptor(this)
      .addNetworkInterceptor(ClosedConnectionCheck)
      .dns(Ipv4First)
      // After this time, OkHttp tries the server's next IP address. React Native's default client has no timeout.
      .connectTimeout(5, TimeUnit.SECONDS)
      // Detects dead HTTP/2 connections, which would otherwise be reused forever.
      .pingInterval(20, TimeUnit.SECONDS)
      .build()

  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    val body = request.body ?: return chain.proceed(request)
    val once = request.newBuilder().method(request.method, OneShotBody(body)).build()
    repeat(MAX_IDLE_CONNECTIONS) {
      try {
        return chain.proceed(once)
      } catch (_: ConnectionClosedException) {}
    }
    return chain.proceed(once)
  }
}

/** Tries IPv4 addresses first: some Wi-Fi networks offer IPv6, but can't reach servers over it. */
private object Ipv4First : Dns {
  override fun lookup(hostname: String) =
    Dns.SYSTEM.lookup(hostname).sortedBy { it is Inet6Address }
}

/** Prevents OkHttp from repeating the request after a broken connection or a 307 or 308 redirect. */
private class OneShotBody(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()
  override fun contentLength() = body.contentLength()
  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)
  override fun isOneShot() = true
}

/** OkHttp's default. The server may have closed all idle connections, so a request may need this many retries. */
private const val MAX_IDLE_CONNECTIONS = 5

/** Thrown before the request is sent, so a retry can't repeat a payment. */
private class ConnectionClosedException : IOException("The server has closed the connection")

/** Checks idle connections earlier than OkHttp: many servers close them after 5 s, OkHttp checks them after 10 s. */
private object ClosedConnectionCheck : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val request = chain.request()
    val connection = chain.connection()
    // OkHttp detects closed HTTP/2 connections itself.
    val needsCheck = request.body is OneShotBody && connection?.protocol() == Protocol.HTTP_1_1
    if (needsCheck && isClosed(connection.socket())) throw ConnectionClosedException()
    return chain.proceed(request)
  }
}

/** Reads from an idle connection. The read times out if the connection is open, and ends at once if it is closed. */
private fun isClosed(socket: Socket): Boolean =
  try {
    val timeout = socket.soTimeout
    socket.soTimeout = 1
    try {
      socket.getInputStream().read()
    } finally {
      socket.soTimeout = timeout
    }
    true
  } catch (_: SocketTimeoutException) {
    false
  } catch (_: IOException) {
    true
  }
