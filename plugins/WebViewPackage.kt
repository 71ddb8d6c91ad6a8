package com.vendrix.banking

import android.Manifest
import android.content.pm.PackageManager
import android.graphics.Insets
import android.net.Uri
import android.os.Build
import android.view.View
import android.view.WindowInsets
import android.view.WindowInsets.Type
import android.webkit.DownloadListener
import android.webkit.JsPromptResult
import android.webkit.JsResult
import android.webkit.MimeTypeMap
import android.webkit.PermissionRequest
import android.webkit.ValueCallback
import android.webkit.WebChromeClient
import android.webkit.WebResourceRequest
import android.webkit.WebView
import androidx.webkit.ProfileStore
import androidx.webkit.WebViewFeature
import com.facebook.react.ReactPackage
import com.facebook.react.bridge.LifecycleEventListener
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.modules.core.PermissionAwareActivity
import com.facebook.react.modules.core.PermissionListener
import com.facebook.react.uimanager.SimpleViewManager
import com.facebook.react.uimanager.ThemedReactContext
import com.facebook.react.uimanager.ViewManager
import com.reactnativecommunity.webview.RNCWebChromeClient
import com.reactnativecommunity.webview.RNCWebView
import com.reactnativecommunity.webview.RNCWebViewClient
import com.reactnativecommunity.webview.RNCWebViewManager
import com.reactnativecommunity.webview.RNCWebViewModule
import com.reactnativecommunity.webview.RNCWebViewWrapper
import com.reactnativecommunity.webview.URLUtil
import org.json.JSONObject

/** Has to come after the library's own package, whose web views it replaces. */
class WebViewPackage : ReactPackage {
  override fun createViewManagers(
    reactContext: ReactApplicationContext,
  ): List<ViewManager<in Nothing, in Nothing>> {
    // Photos and videos that the user has taken for a page: the library never deletes them, and on older
    // phones other apps can read them.
    reactContext.getExternalFilesDir(null)
      ?.listFiles { _, name -> name.startsWith("image-") || name.startsWith("video-") }
      ?.forEach { it.delete() }
    val hasNone = Build.VERSION.SDK_INT >= 26 && WebView.getCurrentWebViewPackage() == null
    return listOf(if (hasNone) MissingWebViewManager() else GuardedWebViewManager())
  }
}

/** The system's web view may be disabled, and is missing during its update. Creating one would then crash the app. */
private class MissingWebViewManager : SimpleViewManager<View>() {
  override fun getName() = RNCWebViewManager.NAME
  override fun createViewInstance(context: ThemedReactContext) = View(context)
}

private class GuardedWebViewManager : RNCWebViewManager() {
  private val profiles by lazy {
    if (WebViewFeature.isFeatureSupported(WebViewFeature.MULTI_PROFILE)) ProfileStore.getInstance() else null
  }
  private var isFirst = true

  override fun createRNCWebViewInstance(context: ThemedReactContext): RNCWebView {
    if (isFirst) deleteOldProfiles()
    isFirst = false
    return GuardedWebView(context)
  }

  /** Each isolated web view has a profile of its own. It can't be deleted before the app has been started again. */
  private fun deleteOldProfiles() = runCatching {
    for (name in profiles?.allProfileNames.orEmpty())
      if (name.startsWith("isolated")) runCatching { profiles?.deleteProfile(name) }
  }

  /** What an isolated page has stored, such as that with a card's number, goes with its web view. */
  override fun onDropViewInstance(view: RNCWebViewWrapper) {
    super.onDropViewInstance(view)
    // What can't be deleted now goes at the next start. An exception would crash the app.
    runCatching {
      val profile = view.webView.profile?.let { profiles?.getProfile(it) }
      profile?.cookieManager?.removeAllCookies(null)
      profile?.webStorage?.deleteAllData()
    }
  }

  override fun addEventEmitters(reactContext: ThemedReactContext, view: RNCWebViewWrapper) {
    view.webView.webViewClient = PatientWebViewClient()
  }
}

/**
 * The library allows a navigation if the app is too busy to answer at once. This client blocks it, since the app loads
 * the pages that it allows by itself. Only frames may load "blob:" and "data:" URLs.
 */
private class PatientWebViewClient : RNCWebViewClient() {
  override fun shouldOverrideUrlLoading(view: WebView, request: WebResourceRequest) =
    super.shouldOverrideUrlLoading(view, request) ||
      request.isForMainFrame || request.url.scheme !in setOf("blob", "data")
}

private fun Uri.isOn(vararg services: String) =
  scheme == "https" && services.any { host == "$it.vendrix.com" }

private fun isOurs(url: String?) = Uri.parse(url.orEmpty()).isOn("admin", "apps", "identity")

/**
 * The library lets every page use the camera once the app may, and saves downloads from every server where the app
 * doesn't find them.
 */
private class GuardedWebView(context: ThemedReactContext) : RNCWebView(context) {
  override fun setWebChromeClient(client: WebChromeClient?) {
    val guard = client?.let { GuardedChromeClient(this, it) }
    guard?.setHasOnOpenWindowEvent(hasOnOpenWindowEvent)
    super.setWebChromeClient(guard)
  }

  /**
   * The app itself keeps its pages clear of the keyboard, the system's bars and cutouts. Newer web views would do so once
   * more.
   */
  override fun dispatchApplyWindowInsets(insets: WindowInsets): WindowInsets {
    if (Build.VERSION.SDK_INT < 30) return super.dispatchApplyWindowInsets(insets)
    val covering = Type.ime() or Type.systemBars() or Type.displayCutout()
    val free = WindowInsets.Builder(insets).setInsets(covering, Insets.NONE).setDisplayCutout(null)
    return super.dispatchApplyWindowInsets(free.build())
  }

  /** Reports the file to the app through the current page, like that page's own downloads. */
  override fun setDownloadListener(listener: DownloadListener?) =
    super.setDownloadListener { url, _, disposition, mimeType, _ ->
      // This type says nothing, and would replace the name's own ending.
      val type = mimeType.takeUnless { it == "application/octet-stream" }
      // The library throws at a name such as "filename*=UTF-8''100%.csv". Any site could crash the app with it.
      val name = runCatching { URLUtil.guessFileName(url, disposition, type) }.getOrDefault("")
      val file = mapOf(
        "type" to "download",
        "url" to url,
        "mimeType" to mimeType,
        "suggestedFilename" to name,
        "cameForPage" to true,
      )
      // `getUrl()` may already name the file.
      if (isOurs(copyBackForwardList().currentItem?.url))
        evaluateJavascript("window.ReactNativeWebView?.note?.(${JSONObject(file)})", null)
    }
}

/** A file field's type, such as "image/png" or ".jpg". It is empty if the field takes all files. */
private fun canBePicture(type: String): Boolean {
  val mimeType = MimeTypeMap.getSingleton().getMimeTypeFromExtension(type.removePrefix(".")) ?: type
  return mimeType.substringBefore('/') in setOf("", "*", "image", "video")
}

/**
 * Calls `act` once the user has answered whether the app gets a permission. React Native forgets the caller if another
 * permission is requested meanwhile, so the return to the app counts as an answer, too.
 */
private class PermissionAnswer(private val context: ThemedReactContext, private val act: () -> Unit) :
  PermissionListener, LifecycleEventListener {
  private var isAsked = false
  private var isOver = false

  init {
    context.addLifecycleEventListener(this)
  }

  private fun end() {
    if (isOver) return
    isOver = true
    context.removeLifecycleEventListener(this)
    act()
  }

  override fun onRequestPermissionsResult(
    requestCode: Int, permissions: Array<String>, grantResults: IntArray,
  ): Boolean {
    end()
    return true
  }

  /** The system's question is in front. */
  override fun onHostPause() {
    isAsked = true
  }

  // React Native also calls this when the listener is added.
  override fun onHostResume() {
    if (isAsked) end()
  }

  /** The page has gone with its activity. */
  override fun onHostDestroy() = context.removeLifecycleEventListener(this)
}

/** Lacks nothing of the library's own client but full-screen videos. */
private class GuardedChromeClient(view: RNCWebView, private val usual: WebChromeClient) :
  RNCWebChromeClient(view) {
  override fun getDefaultVideoPoster() = usual.defaultVideoPoster

  /** `WebView.android.tsx` names the same sites: only they show the camera's picture without a touch. */
  override fun onPermissionRequest(request: PermissionRequest) =
    if (request.origin.isOn("admin", "identity")) super.onPermissionRequest(request)
    else request.deny()

  /**
   * The library offers the camera only if the app may use it already, and asks for the permission only where the page
   * wants a new picture and no other file. Only such a field asks again after the user has refused once: a second
   * refusal is final, and the whole app would lose the camera for the sake of a PDF.
   */
  override fun onShowFileChooser(
    view: WebView, answer: ValueCallback<Array<Uri>>, params: WebChromeClient.FileChooserParams,
  ): Boolean {
    val context = mWebView.themedReactContext
    val activity = context.getCurrentActivity() as? PermissionAwareActivity
    val camera = Manifest.permission.CAMERA
    fun mayUseCamera() = context.checkSelfPermission(camera) == PackageManager.PERMISSION_GRANTED
    if (
      activity == null || mayUseCamera() || params.acceptTypes.none(::canBePicture) ||
      activity.shouldShowRequestPermissionRationale(camera) && !params.isCaptureEnabled
    ) return super.onShowFileChooser(view, answer, params)
    val choose = PermissionAnswer(context) {
      if (mayUseCamera()) super.onShowFileChooser(view, answer, params)
      // With `isCaptureEnabled` the library would ask once more.
      else context.getNativeModule(RNCWebViewModule::class.java)?.startPhotoPickerIntent(
        answer, params.acceptTypes,
        params.mode == WebChromeClient.FileChooserParams.MODE_OPEN_MULTIPLE, false,
      )
    }
    activity.requestPermissions(arrayOf(camera), RNCWebViewModule.CAMERA_PERMISSION_REQUEST, choose)
    return true
  }

  /** Other sites' dialogs are answered unseen: a page could keep the user by asking without end. */
  private fun unlessOurs(url: String?, answer: () -> Unit): Boolean {
    if (isOurs(url)) return false
    answer()
    return true
  }

  override fun onJsAlert(view: WebView?, url: String?, message: String?, result: JsResult) =
    unlessOurs(url) { result.confirm() }

  override fun onJsBeforeUnload(view: WebView?, url: String?, message: String?, result: JsResult) =
    unlessOurs(url) { result.confirm() }

  // The question isn't shown, so the user can't have agreed.
  override fun onJsConfirm(view: WebView?, url: String?, message: String?, result: JsResult) =
    unlessOurs(url) { result.cancel() }

  override fun onJsPrompt(
    view: WebView?, url: String?, message: String?, text: String?, result: JsPromptResult,
  ) = unlessOurs(url) { result.cancel() }
}
