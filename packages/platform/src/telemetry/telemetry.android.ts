import { NativeModules } from 'react-native';
import { createTelemetry, type Exporter } from './createTelemetry';

// A build without the exporter measures nothing, and says so once: when it is set up.
const absent = new Proxy({} as Exporter, {
  get: (_, call) => async () => {
    if (call === 'setup') throw new Error('This build has no OpenTelemetry module.');
  },
});

export const telemetry = createTelemetry(NativeModules.OpenTelemetry ?? absent);
