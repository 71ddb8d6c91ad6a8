package com.vendrix.banking

import android.net.Uri
import android.webkit.DownloadListener
import android.webkit.JsPromptResult
import android.webkit.JsResult
import android.webkit.PermissionRequest
import android.webkit.WebChromeClient
import android.webkit.WebView
import com.facebook.react.ReactPackage
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.uimanager.ThemedReactContext
import com.reactnativecommunity.webview.RNCWebChromeClient
import com.reactnativecommunity.webview.RNCWebView
import com.reactnativecommunity.webview.RNCWebViewManager

/** Has to come after the library's own package, whose web views it replaces. */
class WebViewPackage : ReactPackage {
  override fun createViewManagers(reactContext: ReactApplicationContext) =
    listOf(object : RNCWebViewManager() {
      override fun createRNCWebViewInstance(context: ThemedReactContext): RNCWebView =
        GuardedWebView(context)
    })
}

private fun Uri.isOn(vararg services: String) =
  scheme == "https" && services.any { host == "$it.vendrix.com" }

private fun isOurs(url: String?) = Uri.parse(url.orEmpty()).isOn("admin", "apps", "identity")

/** The library lets every page film once the app may, and keeps the files of every server. */
private class GuardedWebView(context: ThemedReactContext) : RNCWebView(context) {
  override fun setWebChromeClient(client: WebChromeClient?) {
    val guard = client?.let { GuardedChromeClient(this, it) }
    guard?.setHasOnOpenWindowEvent(hasOnOpenWindowEvent)
    super.setWebChromeClient(guard)
  }

  override fun setDownloadListener(listener: DownloadListener?) =
    super.setDownloadListener { url, userAgent, disposition, mimeType, length ->
      if (isOurs(getUrl()))
        listener?.onDownloadStart(url, userAgent, disposition, mimeType, length)
    }
}

/** The library's own has more only where videos may fill the screen. */
private class GuardedChromeClient(view: RNCWebView, private val usual: WebChromeClient) :
  RNCWebChromeClient(view) {
  override fun getDefaultVideoPoster() = usual.defaultVideoPoster

  override fun onPermissionRequest(request: PermissionRequest) =
    if (request.origin.isOn("admin", "identity")) super.onPermissionRequest(request)
    else request.deny()

  /** A page that may ask without end, or whether people want to leave it, holds them. */
  private fun unlessOurs(url: String?, answer: () -> Unit): Boolean {
    if (isOurs(url)) return false
    answer()
    return true
  }

  override fun onJsAlert(view: WebView?, url: String?, message: String?, result: JsResult) =
    unlessOurs(url) { result.confirm() }

  override fun onJsBeforeUnload(view: WebView?, url: String?, message: String?, result: JsResult) =
    unlessOurs(url) { result.confirm() }

  // Nobody agrees to what they don't see.
  override fun onJsConfirm(view: WebView?, url: String?, message: String?, result: JsResult) =
    unlessOurs(url) { result.cancel() }

  override fun onJsPrompt(
    view: WebView?, url: String?, message: String?, text: String?, result: JsPromptResult,
  ) = unlessOurs(url) { result.cancel() }
}
