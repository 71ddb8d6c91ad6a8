package com.vendrix.banking

import android.content.Context
import android.view.MotionEvent
import android.view.ViewParent
import com.facebook.react.ReactPackage
import com.facebook.react.ViewManagerOnDemandReactPackage
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.uimanager.ThemedReactContext
import com.facebook.react.uimanager.ViewManager
import com.facebook.react.views.scroll.ReactScrollView
import com.facebook.react.views.scroll.ReactScrollViewHelper
import com.facebook.react.views.scroll.ReactScrollViewManager
import com.swmansion.rnscreens.Screen

/** Has to come before React Native's own package, whose scroll views it replaces. */
class ScrollViewPackage : ReactPackage, ViewManagerOnDemandReactPackage {
  override fun getViewManagerNames(reactContext: ReactApplicationContext): Collection<String> =
    listOf(ReactScrollViewManager.REACT_CLASS)

  override fun createViewManager(
    reactContext: ReactApplicationContext,
    viewManagerName: String,
  ): ViewManager<in Nothing, in Nothing>? =
    if (viewManagerName == ReactScrollViewManager.REACT_CLASS) SheetScrollViewManager() else null

  override fun createViewManagers(
    reactContext: ReactApplicationContext,
  ): List<ViewManager<in Nothing, in Nothing>> = listOf(SheetScrollViewManager())
}

private class SheetScrollViewManager : ReactScrollViewManager() {
  override fun createViewInstance(context: ThemedReactContext): ReactScrollView =
    SheetScrollView(context)
}

/**
 * A sheet intercepts every drag down, and would close when the user scrolls its content back up. So while the content
 * is scrolled down, it keeps the touch; at its top, the sheet moves. React Native's `nestedScrollEnabled` is no
 * alternative: the sheet ignores content that mounts late, and short content couldn't drag it.
 */
private class SheetScrollView(context: Context) : ReactScrollView(context) {
  private var keepsTouch = false

  override fun dispatchTouchEvent(event: MotionEvent): Boolean {
    if (event.actionMasked == MotionEvent.ACTION_DOWN) {
      keepsTouch = scrollY > 0 && isInSheet()
      if (keepsTouch) parent.requestDisallowInterceptTouchEvent(true)
    }
    val isHandled = super.dispatchTouchEvent(event)
    // Android has taken the touch for a gesture of its own, such as Home. If the finger had stopped the content, React
    // Native wouldn't report its rest, and the list would take no taps until it is scrolled again.
    if (event.actionMasked == MotionEvent.ACTION_CANCEL)
      ReactScrollViewHelper.emitScrollMomentumEndEvent(this)
    return isHandled
  }

  /** A text field lets all views around it intercept again as soon as the finger moves. */
  override fun requestDisallowInterceptTouchEvent(disallowIntercept: Boolean) {
    super.requestDisallowInterceptTouchEvent(disallowIntercept)
    if (keepsTouch) parent?.requestDisallowInterceptTouchEvent(true)
  }

  private fun isInSheet() = generateSequence(parent, ViewParent::getParent)
    .any { it is Screen && it.stackPresentation == Screen.StackPresentation.FORM_SHEET }
}
