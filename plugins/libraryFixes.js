// Faults in the Android sources of libraries. Each build corrects them, because `npm ci` brings them back.
const biometricPrompt =
  'src/main/java/com/oblador/keychain/resultHandler/ResultHandlerInteractiveBiometric.kt';

module.exports = [
  {
    aim: "A stored value that can't be decrypted doesn't crash the app",
    library: 'react-native-keychain',
    file: 'src/main/java/com/oblador/keychain/KeychainModule.kt',
    from: 'e.message!!',
    to: 'e.message.orEmpty()',
  },
  // Android neither shows the prompt then nor reports it. The library would wait for ever, and block the whole store.
  {
    aim: 'Leaving the app right before the fingerprint prompt cancels it',
    library: 'react-native-keychain',
    file: biometricPrompt,
    from: 'prompt.authenticate(this.promptInfo)',
    to: 'if (activity.supportFragmentManager.isStateSaved) onAuthenticationError(BiometricPrompt.ERROR_CANCELED, "") else prompt.authenticate(this.promptInfo)',
  },
  // Android may destroy an activity in the background but keep the process. The prompt would then never answer. The weak
  // reference lets the activity forget prompts that have answered, with what they have decrypted.
  {
    aim: 'The end of the activity cancels the fingerprint prompt',
    library: 'react-native-keychain',
    file: biometricPrompt,
    from: 'val prompt = BiometricPrompt(activity, executor, this)',
    to: 'val prompt = BiometricPrompt(activity, executor, this); val waiting = java.lang.ref.WeakReference(this); activity.lifecycle.addObserver(androidx.lifecycle.LifecycleEventObserver { _, event -> if (event == androidx.lifecycle.Lifecycle.Event.ON_DESTROY) waiting.get()?.onAuthenticationError(BiometricPrompt.ERROR_CANCELED, "") })',
  },
  {
    aim: 'The fingerprint prompt may answer before the library begins to wait',
    library: 'react-native-keychain',
    file: biometricPrompt,
    from: 'condition.await()',
    to: 'while (decryptionResult == null && encryptionResult == null && error == null) condition.await()',
  },
  // A covered sheet has a new lifecycle each time it comes back, and the library observes only the first. The sheet would
  // then move with the keyboard of the next page above it, and the app, which takes that for a drag, ignore presses.
  {
    aim: 'A sheet ignores the keyboard of a page above it, also the second time',
    library: 'react-native-screens',
    file: 'src/main/java/com/swmansion/rnscreens/ScreenStackFragment.kt',
    from: 'super.onCreate(savedInstanceState)',
    to: 'super.onCreate(savedInstanceState); sheetDelegate?.let { lifecycle.addObserver(it) }',
  },
  {
    aim: 'The second tap of a double tap leaves the sheet open that the first one has opened',
    library: 'react-native-screens',
    file: 'src/main/java/com/swmansion/rnscreens/bottomsheet/DimmingViewManager.kt',
    from: 'root.addView(dimmingView, 0)',
    to: 'root.addView(dimmingView, 0); screen.sheetClosesOnTouchOutside = false; root.postDelayed({ screen.sheetClosesOnTouchOutside = true }, 400)',
  },
  // It closes the sheet at a tap, but has no name. Android's own sheets hide theirs in the same way.
  {
    aim: 'TalkBack finds no nameless button in a sheet, the dimmed ground around it',
    library: 'react-native-screens',
    file: 'src/main/java/com/swmansion/rnscreens/bottomsheet/DimmingViewManager.kt',
    from: 'DimmingView(reactContext, maxAlpha).apply {',
    to: 'DimmingView(reactContext, maxAlpha).apply { importantForAccessibility = View.IMPORTANT_FOR_ACCESSIBILITY_NO',
  },
  // Reanimated 4.5 also updates views that have just gone, once more with each icon that is drawn for the first time. Each
  // such update throws, and the main thread stands still while it logs the stack trace. Version 4.7.1 skips them itself.
  {
    aim: 'Animated views that have gone cost no time',
    library: 'react-native-reanimated',
    file: 'src/main/java/com/swmansion/reanimated/NativeProxy.kt',
    from: 'updatePropsSynchronouslyMethod.invoke(mountingManager, viewTag, props)',
    to: 'if (mFabricUIManager.resolveView(viewTag) != null) updatePropsSynchronouslyMethod.invoke(mountingManager, viewTag, props)',
  },
  // When the connection is lost during a response, the library would return the part that has arrived as if it were
  // complete: half a file, or data that no screen can read.
  {
    aim: 'A response that breaks off is an error',
    library: 'expo',
    file: 'src/main/java/expo/modules/fetch/ExpoFetchModule.kt',
    from: 'response.waitForStates(listOf(ResponseState.BODY_COMPLETED)) {',
    to: 'response.waitForStates(listOf(ResponseState.BODY_COMPLETED)) { response.error?.let { promise.reject(it.toCodedException()); return@waitForStates }',
  },
  // Without reception a request may fail before the library has noted that it has begun. The library would drop that
  // failure, and the app wait for a minute.
  {
    aim: 'A request that fails at once is an error at once',
    library: 'expo',
    file: 'src/main/java/expo/modules/fetch/NativeResponse.kt',
    from: 'ResponseState.STARTED,',
    to: 'ResponseState.INITIALIZED, ResponseState.STARTED,',
  },
  // A page may also send an `ArrayBuffer`, and reading that as a text throws on the main thread.
  {
    aim: "A page of another site can't crash the app by a message that is no text",
    library: 'react-native-webview',
    file: 'src/main/java/com/reactnativecommunity/webview/RNCWebView.java',
    from: 'RNCWebView.this.onMessage(message.getData(), sourceOrigin.toString());',
    to: 'try { RNCWebView.this.onMessage(message.getData(), sourceOrigin.toString()); } catch (IllegalStateException ignored) {}',
  },
];
