import { MobileObservabilityClient } from './MobileObservabilityClient';

/** The app's one observability client. */
export const Observability = new MobileObservabilityClient();
