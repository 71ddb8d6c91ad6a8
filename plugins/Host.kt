package com.vendrix.banking

import android.app.Activity
import android.app.Application
import android.content.Intent
import android.os.Build
import android.os.Bundle
import android.os.SystemClock
import androidx.appcompat.app.AppCompatDelegate
import com.facebook.react.modules.network.OkHttpClientFactory
import com.facebook.react.modules.network.OkHttpClientProvider
import java.util.concurrent.TimeUnit
import kotlin.concurrent.thread
import okhttp3.ConnectionPool
import okhttp3.Interceptor
import okhttp3.RequestBody
import okio.BufferedSink

fun Application.prepareApplication() {
  // Deletes downloads, letters and photos of checks that stayed behind when the user swiped the app away. The
  // folders of other libraries stay, and so does a file that was just shared: the other app may still read it.
  val anHourAgo = System.currentTimeMillis() - TimeUnit.HOURS.toMillis(1)
  // There may be hundreds of pictures, and the app's start would wait for them.
  thread {
    cacheDir.listFiles()
      ?.filter { it.name in setOf("Camera", "image_cache") || it.isFile && it.lastModified() < anHourAgo }
      ?.forEach { it.deleteRecursively() }
  }
  // React Native sets the colour of the system bars before the app's light theme applies.
  AppCompatDelegate.setDefaultNightMode(AppCompatDelegate.MODE_NIGHT_NO)
  // React Native's default client has no timeouts, and caches the bank's responses on disk.
  OkHttpClientProvider.setOkHttpClientFactory(OkHttpClientFactory {
    OkHttpClientProvider.createClientBuilder()
      .connectTimeout(10, TimeUnit.SECONDS)
      .readTimeout(60, TimeUnit.SECONDS)
      // Detects dead connections. A shorter interval would interrupt slow downloads.
      .pingInterval(15, TimeUnit.SECONDS)
      .connectionPool(connections)
      .addInterceptor(sendsChangesOnce)
      .build()
  })
}

private val connections = ConnectionPool()

/**
 * Closes the connections that no request uses. While the app was in the background, the network may have dropped them
 * without a word: the next payment would wait for half a minute and then fail.
 */
fun closeIdleConnections() {
  // Closing a connection sends a last message, which Android forbids on the main thread.
  thread { connections.evictAll() }
}

/**
 * The client retries a request when its connection breaks. The bank may already have processed a mutation, so that
 * one has to fail instead, and the app decides. `apiLink.ts` marks mutations in their URL.
 */
private val sendsChangesOnce = Interceptor { chain ->
  val request = chain.request()
  val body = request.body
  if (body == null || request.url.queryParameter("type") != "mutation") chain.proceed(request)
  else chain.proceed(request.newBuilder().method(request.method, SentOnce(body)).build())
}

private class SentOnce(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()
  override fun contentLength() = body.contentLength()
  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)
  override fun isOneShot() = true
}

fun Activity.prepareActivity(savedInstanceState: Bundle?) {
  // Each time Android recreates the activity, it delivers the first link again.
  val isFromRecents = (intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
  if (savedInstanceState != null || isFromRecents) setIntent(Intent(Intent.ACTION_MAIN))
  // The task switcher's screenshot might show a full card number.
  if (Build.VERSION.SDK_INT >= 33) setRecentsScreenshotEnabled(false)
}

/**
 * The app's icon opens this activity. If it opened the main one, which is a `singleTask`, Android would close the
 * browser of a login that the user has left to fetch a code.
 */
class LauncherActivity : Activity() {
  override fun onCreate(savedInstanceState: Bundle?) {
    super.onCreate(savedInstanceState)
    // If the app is already open, Android has brought it to the front. Only a notification has something to deliver.
    if (isTaskRoot || intent.hasExtra("google.message_id"))
      startActivity(Intent(intent).setClass(this, MainActivity::class.java))
    finish()
  }
}

/**
 * Phones with little memory end the app while the user logs in with the browser. The answer then reaches a new process,
 * where the login's library drops it, and the next attempt may end in the same way. So the answer is kept, and the next
 * login takes it instead of opening the browser.
 */
object LoginAnswer {
  // Both as in the library.
  private const val REQUEST_CODE = 52
  private const val RESPONSE = "net.openid.appauth.AuthorizationResponse"
  /**
   * Part of the request, which the answer contains. All other answers confirm a user who is already signed in. If that
   * user logged out, they would sign the next person in to the same account.
   */
  private const val FIRST_LOGIN = "\"prompt\":\"login\""
  /** The service accepts an answer only for a short time. */
  private val lifetime = TimeUnit.MINUTES.toMillis(1)

  /** From the first login of this process on, the library waits for the answers itself. */
  private var hasBegun = false
  private var kept: Intent? = null
  private var keptAt = 0L

  /** Returns the answer that was kept, once. */
  fun begin(requestCode: Int): Intent? {
    if (requestCode != REQUEST_CODE) return null
    hasBegun = true
    val answer = kept.takeIf { SystemClock.elapsedRealtime() - keptAt < lifetime }
    kept = null
    return answer
  }

  /** Returns whether this is such an answer, which must not reach the library yet. */
  fun keep(requestCode: Int, data: Intent?): Boolean {
    if (hasBegun || requestCode != REQUEST_CODE) return false
    if (data?.getStringExtra(RESPONSE)?.contains(FIRST_LOGIN) != true) return false
    kept = data
    keptAt = SystemClock.elapsedRealtime()
    return true
  }
}
