import type { Context } from 'hono';
import { nextFileFault } from './controls';
import { type FileKind, SLOW_MS } from './faults';
import { cutConnection } from './identity/bearer';
import type { Person } from './people';
import type { World } from './world';

/**
 * Applies the owner's controls to a request for a file or a page. A returned response is sent
 * instead of the usual one.
 */
export async function applyFileFault(
  c: Context,
  world: World,
  owner: Person,
  kind: FileKind,
): Promise<Response | undefined> {
  const fault = nextFileFault(world.controls(owner), kind);
  switch (fault) {
    case 'ok':
      return undefined;
    case 'slow':
      await new Promise((go) => setTimeout(go, SLOW_MS));
      return undefined;
    case 'cut':
      return cutConnection(c);
    case 'stalled':
      return new Promise<never>(() => {});
    default:
      return c.text(`Status ${fault}`, fault);
  }
}
