// Apart from the rest of the phone, so that faults in loading that are reported too.
export { crashReporter } from './crashReporter';
