import Bugsnag from '@bugsnag/react-native';
import type { CrashReporter } from './crashReporter';

export const crashReporter: CrashReporter = Bugsnag;
