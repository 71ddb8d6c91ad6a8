import { Observability } from '@ledgora/observability';
import { useRoute } from '@react-navigation/native';
import type { ComponentType } from 'react';
import { lazyScreen } from '#components/lazy-screen';
import { type PresentationStyle, useRegisteredRoutes, useResultNavigation } from '#core/navigation';

export interface NativeScreenProps {
  params: { presentationStyle?: PresentationStyle };
  /** Closes the screen. What it returns is JSON text, the one thing that every language can hand over. */
  onFinish(result?: string): void;
}

/**
 * A route's component for a screen that the phone draws rather than the app. `load` fetches what
 * stands in for it as long as the phone has none of its own.
 */
export function createNativeScreen(
  screenId: string,
  load: () => Promise<{ default: ComponentType<NativeScreenProps> }>,
) {
  const Screen = lazyScreen(load);

  function NativeScreen() {
    const { name } = useRoute();
    const route = useRegisteredRoutes().find((one) => one.name === name);
    const { goBackWithResult } = useResultNavigation<any>();
    return (
      <Screen
        params={{ presentationStyle: route?.presentationStyle }}
        onFinish={(result) => goBackWithResult(parseResult(screenId, result) as never)}
      />
    );
  }
  return Object.assign(NativeScreen, { preload: Screen.preload });
}

function parseResult(screenId: string, result?: string): unknown {
  if (result === undefined) return null;
  try {
    return JSON.parse(result);
  } catch {
    Observability.logger.warn({
      tags: ['createNativeScreen', screenId],
      message: 'A native screen finished with something other than JSON',
    });
    return null;
  }
}
