// Separate from the rest of the package, so that errors while loading that are reported too.
export { crashReporter } from './crashReporter';
