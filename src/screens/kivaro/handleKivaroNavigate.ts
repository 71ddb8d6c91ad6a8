import { openForPage } from '@ledgora/mobile-bridge';
import { Observability } from '@ledgora/observability';
import { dispatchManifestPath } from '#core/navigation';

/** Opens the assistant's link: a page of the app, or an address for the system. */
export async function handleKivaroNavigate(
  target: unknown,
  navigation: Parameters<typeof dispatchManifestPath>[1],
) {
  if (typeof target !== 'string' || !target) return;
  if (!/^[a-z][a-z\d+.-]*:/i.test(target)) {
    dispatchManifestPath(target.replace(/^\//, ''), navigation, 'Kivaro');
    return;
  }
  await openForPage(target).catch((error) =>
    Observability.logger.warn({
      tags: ['Kivaro', 'navigate', 'openURL'],
      message: 'The system refused to open the address',
      error,
    }),
  );
}
