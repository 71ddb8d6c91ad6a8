import { type PushMessage, deviceSimulator as phone, useDeviceValue } from '@ledgora/platform';
import type { PhoneSetting } from '@ledgora/platform/simulator';
import { useId, useState } from 'react';
import { css } from './panelStyle';
import { phoneSettings } from './phoneSettings';

function Choice({
  label,
  setting,
  choices,
}: {
  label: string;
  setting: PhoneSetting;
  choices: Record<string, unknown>;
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

function SendPushMessage({ title, body, data: first }: PushMessage) {
  const [data, setData] = useState(JSON.stringify(first, null, 1));
  const send = (deliver: typeof phone.push.receive) => () => {
    try {
      deliver({ title, body, data: JSON.parse(data) });
    } catch (error) {
      alert(`The message's data is no JSON: ${error}`);
    }
  };
  return (
    <section>
      <h2>Push message</h2>
      {title && <p>{`${title}: ${body}`}</p>}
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

/** The latest message, with buttons to open it, or to change it and send it again. */
function LatestPushMessage() {
  const latest = useDeviceValue(phone.push.latest) ?? { data: { push_code: '123456' } };
  return <SendPushMessage key={JSON.stringify(latest)} {...latest} />;
}

/** The settings of the simulated phone. */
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
    {Object.entries(phoneSettings).map(([title, settings]) => (
      <section key={title}>
        <h2>{title}</h2>
        {Object.entries(settings).map(([label, [setting, choices]]) => (
          <Choice key={label} label={label} setting={setting} choices={choices} />
        ))}
      </section>
    ))}
    <LatestPushMessage />
    <section>
      <h2>Servers</h2>
      <a href="/__dev/control" target="_blank" rel="noreferrer">
        What happens there, and what goes wrong
      </a>
    </section>
  </aside>
);
