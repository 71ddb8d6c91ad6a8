export type { Controls } from './controls';
export type { Session } from './identity/sessions';
export { type Person, samplePassword } from './people';
export { received, until } from './received';
export { createService, type Service } from './service';
export { World } from './world';
