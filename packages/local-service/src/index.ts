export { createService, type Service } from './service';
export { type Person, type Session, World } from './world';
