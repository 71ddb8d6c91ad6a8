import { type DeviceValue, deviceSimulator as phone, useDeviceValue } from '@ledgora/platform';
import { useId, useState } from 'react';
import { css } from './panelStyle';

interface Setting<T> extends DeviceValue<T> {
  set(value: T): void;
}
type Choices = Record<string, unknown>;

const onOff = { Off: false, On: true };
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

/** One field of a setting that holds several. */
const fieldOf = <T extends object, K extends keyof T>(
  whole: Setting<T>,
  key: K,
): Setting<T[K]> => ({
  get: () => whole.get()[key],
  set: (value) => whole.set({ ...whole.get(), [key]: value }),
  subscribe: (listener) => whole.subscribe((value) => listener(value[key])),
});

const groups: Record<string, Record<string, [Setting<any>, Choices]>> = {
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
      },
    ],
    'System bars': [
      phone.insets,
      { None: null, Shown: { top: 32, right: 0, bottom: 24, left: 0 } },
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

function Choice({
  label,
  setting,
  choices,
}: {
  label: string;
  setting: Setting<unknown>;
  choices: Choices;
}) {
  const id = useId();
  const value = JSON.stringify(useDeviceValue(setting));
  const known = Object.values(choices).some((choice) => JSON.stringify(choice) === value);
  return (
    <div className="row">
      <label htmlFor={id}>{label}</label>
      <select
        id={id}
        value={value}
        onChange={(event) => setting.set(JSON.parse(event.target.value))}
      >
        {!known && <option value={value}>{value}</option>}
        {Object.entries(choices).map(([name, choice]) => (
          <option key={name} value={JSON.stringify(choice)}>
            {name}
          </option>
        ))}
      </select>
    </div>
  );
}

function PushMessage() {
  const [data, setData] = useState('{ "push_code": "123456" }');
  const send = (deliver: typeof phone.push.receive) => () => {
    try {
      deliver({ title: 'Ledgora', body: 'A message from the simulator', data: JSON.parse(data) });
    } catch (error) {
      alert(`The message's data is no JSON: ${error}`);
    }
  };
  return (
    <section>
      <h2>Push message</h2>
      <textarea
        aria-label="Data of the message"
        rows={3}
        value={data}
        onChange={(event) => setData(event.target.value)}
      />
      <div className="buttons">
        <button type="button" onClick={send(phone.push.receive)}>
          Arrives
        </button>
        <button type="button" onClick={send(phone.push.open)}>
          Is pressed
        </button>
      </div>
    </section>
  );
}

/** The settings of the phone that the browser stands in for. */
export const Panel = () => (
  <aside className="phone-simulator" aria-label="Phone simulator">
    <style>{css}</style>
    <div className="buttons">
      <button type="button" onClick={phone.backButton.press}>
        Back button
      </button>
      <button type="button" onClick={phone.keep} title="Also when this tab is loaded again">
        Keep settings
      </button>
      <button type="button" onClick={phone.reset}>
        Reset
      </button>
    </div>
    {Object.entries(groups).map(([title, settings]) => (
      <section key={title}>
        <h2>{title}</h2>
        {Object.entries(settings).map(([label, [setting, choices]]) => (
          <Choice key={label} label={label} setting={setting} choices={choices} />
        ))}
      </section>
    ))}
    <PushMessage />
  </aside>
);
