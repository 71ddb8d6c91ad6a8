import { deviceSimulator, useDeviceValue } from '@ledgora/platform';
import type { CSSProperties } from 'react';
import { createPortal } from 'react-dom';

const { insets, keyboardHeight } = deviceSimulator;

const part: CSSProperties = {
  position: 'fixed',
  zIndex: 100_000,
  left: 0,
  right: 0,
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'center',
  font: '500 12px Inter, sans-serif',
};

/** What a phone draws over the app: the system bars and the keyboard. */
export function Display() {
  const bars = useDeviceValue(insets);
  const keyboard = useDeviceValue(keyboardHeight);
  const overApp = { ...part, pointerEvents: 'none', mixBlendMode: 'difference' } as const;
  return createPortal(
    <div aria-hidden>
      {keyboard > 0 && (
        <div
          style={{ ...part, bottom: 0, height: keyboard, background: '#d9dbe3', color: '#6a6d7c' }}
        >
          Keyboard
        </div>
      )}
      {bars && bars.top > 0 && (
        <div style={{ ...overApp, top: 0, height: bars.top, color: '#808080' }}>12:00</div>
      )}
      {bars && bars.bottom > 0 && (
        <div style={{ ...overApp, bottom: 0, height: bars.bottom }}>
          <div style={{ width: 120, height: 4, borderRadius: 2, background: '#aaa' }} />
        </div>
      )}
      {(['left', 'right'] as const).map(
        (side) =>
          bars &&
          bars[side] > 0 && (
            <div
              key={side}
              style={{
                ...part,
                left: undefined,
                right: undefined,
                [side]: 0,
                top: 0,
                bottom: 0,
                width: bars[side],
                background: 'rgb(60 64 90 / 0.25)',
              }}
            />
          ),
      )}
    </div>,
    document.body,
  );
}
