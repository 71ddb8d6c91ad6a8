import { buildSettings } from '@ledgora/platform';
import { lazy, Suspense, useState } from 'react';
import { createPortal } from 'react-dom';
import { followBrowserHistory } from './browserHistory.web';
import { Display } from './Display.web';
import { offerPages } from './pages.web';
import { followPhoneFrame, outerPage } from './phoneFrame.web';
import './keyPresses.web';
import './tellReactNative.web';

const Panel = lazy(() => import('./Panel.web').then((m) => ({ default: m.Panel })));

/** Outside the body, which is the phone's display and may be smaller than the page. */
const place = outerPage.documentElement.appendChild(outerPage.createElement('div'));
followPhoneFrame();
followBrowserHistory();
offerPages();

function Handle() {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <button
        type="button"
        aria-label="Phone simulator"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
        style={{
          position: 'fixed',
          zIndex: 100_001,
          right: isOpen ? 304 : 0,
          top: 'calc(50% - 32px)',
          width: 10,
          height: 64,
          padding: 0,
          border: 0,
          borderRadius: '6px 0 0 6px',
          background: 'rgb(60 64 90 / 0.45)',
          cursor: 'pointer',
        }}
      />
      {isOpen && (
        <Suspense fallback={null}>
          <Panel />
        </Suspense>
      )}
    </>
  );
}

export const Simulator = () =>
  buildSettings.flavour === 'release' ? null : (
    <>
      <Display />
      {/* Browser tests use `deviceSimulator` directly, and the panel would be in their way. */}
      {!navigator.webdriver && createPortal(<Handle />, place)}
    </>
  );
