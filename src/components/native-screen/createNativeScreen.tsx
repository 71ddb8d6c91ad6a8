import { Observability } from '@ledgora/observability';
import { useRoute } from '@react-navigation/native';
import type { ComponentType } from 'react';
import { lazyScreen } from '#components/lazy-screen';
import { type PresentationStyle, useRegisteredRoutes, useResultNavigation } from '#core/navigation';

export interface NativeScreenProps {
  params: { presentationStyle?: PresentationStyle };
  /** Closes the screen. The result is JSON text, which native code can return, too. */
  onFinish(result?: string): void;
}

/**
 * The component of a route whose screen is written natively. `load` imports its replacement in
 * TypeScript, as long as the phone has no native one.
 */
export function createNativeScreen(
  screenId: string,
  load: () => Promise<ComponentType<NativeScreenProps>>,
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
