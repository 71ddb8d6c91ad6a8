/** The places from which the user can open a chat with the assistant. */
export enum ChatOpenSource {
  LockScreenWidget = 'lockScreenWidget',
  InApp = 'inApp',
  ActionButton = 'actionButton',
  AdminSearch = 'adminSearch',
  PromptDeferred = 'deferred',
  KivaroLaunch = 'kivaroLaunch',
  AskKivaroWidget = 'askKivaroWidget',
  OnlineStoreEditor = 'onlineStoreEditor',
}

export const HAPTIC_FEEDBACK = {
  Notification: { Success: 0, Error: 1 },
  Selection: 2,
  Scrub: { Tick: 3, Edge: 4 },
} as const;
