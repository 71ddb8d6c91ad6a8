import { deviceSimulator as phone } from '@ledgora/platform';
import { onOff, type PhoneSetting, type PhoneSettings } from '@ledgora/platform/simulator';

const statuses = { 'Not asked yet': 'denied', Allowed: 'granted', Blocked: 'blocked' };
const languages = Object.fromEntries(
  'en-US cs da de es fi fr it ja ko nb nl pl pt-BR pt-PT sv th tr zh-Hans-CN zh-Hant-TW'
    .split(' ')
    .map((tag) => [new Intl.DisplayNames(tag, { type: 'language' }).of(tag) ?? tag, [tag]]),
);
const zones = Object.fromEntries(
  ['America/Los_Angeles', 'America/New_York', 'Europe/Berlin', 'Asia/Kolkata', 'Asia/Tokyo'].map(
    (zone) => [zone.replace(/.*\//, '').replace('_', ' '), zone],
  ),
);

/** A single field of a setting that is an object. */
const fieldOf = <T extends object, K extends keyof T>(
  whole: PhoneSetting<T>,
  key: K,
): PhoneSetting<T[K]> => ({
  get: () => whole.get()[key],
  set: (value) => whole.set({ ...whole.get(), [key]: value }),
  subscribe: (listener) => whole.subscribe((value) => listener(value[key])),
});

export const devicePhoneSettings: PhoneSettings = {
  Network: { Connection: [phone.network, { On: 'on', Slow: 'slow', Off: 'off' }] },
  Region: {
    Language: [phone.locales, { "The browser's": null, ...languages }],
    'Time zone': [phone.timeZone, { "The browser's": null, ...zones }],
    Numbers: [
      phone.numberFormat,
      {
        'As the language': null,
        '1,234.5': { decimalSeparator: '.', groupingSeparator: ',' },
        '1.234,5': { decimalSeparator: ',', groupingSeparator: '.' },
      },
    ],
  },
  Display: {
    Size: [
      phone.windowSize,
      {
        'The whole page': null,
        '360 × 740': { width: 360, height: 740 },
        '412 × 915': { width: 412, height: 915 },
        '800 × 360': { width: 800, height: 360 },
      },
    ],
    'System bars': [
      phone.insets,
      {
        None: null,
        Shown: { top: 32, right: 0, bottom: 24, left: 0 },
        'Beside the app': { top: 24, right: 48, bottom: 0, left: 0 },
      },
    ],
    Corners: [phone.cornerRadius, { Square: 0, Round: 36 }],
    Keyboard: [phone.keyboardHeight, { Hidden: 0, Shown: 290 }],
  },
  Accessibility: {
    'Text size': [phone.fontScale, { Small: 0.85, Normal: 1, Large: 1.3, Largest: 2 }],
    'Bold text': [phone.boldText, onOff],
    'Less motion': [phone.reduceMotion, { "The browser's": null, ...onOff }],
  },
  Owner: {
    Sensor: [phone.biometry, { None: null, Fingerprint: 'Fingerprint', Face: 'Face' }],
    Answer: [
      phone.biometryAnswer,
      { 'Ask me': 'ask', Confirm: 'confirm', Cancel: 'cancel', Fail: 'fail' },
    ],
  },
  Permissions: {
    Notifications: [fieldOf(phone.permissions, 'notifications'), statuses],
    Camera: [fieldOf(phone.permissions, 'camera'), statuses],
    Questions: [phone.permissionAnswer, { 'Ask me': 'ask', Allow: 'allow', Refuse: 'deny' }],
  },
  App: {
    State: [phone.appState, { 'As the page': null, 'In front': 'active', Behind: 'background' }],
    'API level': [phone.platformVersion, { 'Android 15': 35, 'Android 10': 29, 'Android 8': 26 }],
  },
};
