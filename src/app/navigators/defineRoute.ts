import type { ComponentType } from 'react';
export interface AnyRouteRecord {
  name: string;
  component: ComponentType<any>;
  path?: string;
}
export const defineRoute =
  () =>
  <R extends AnyRouteRecord>(record: R) =>
    record;
