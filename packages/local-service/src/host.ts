import type { Hono } from 'hono';
import type { World } from './world';

export interface HostSetting {
  world: World;
  /** The folder of the built app. */
  bundle: string;
}

/** One of Vendrix's hosts. A file in `hosts/` that exports `host` adds it to the service. */
export interface Host {
  /** The whole host name without its port, or a pattern for a family of hosts. */
  name: string | RegExp;
  create(setting: HostSetting): Hono<any, any, any>;
}
