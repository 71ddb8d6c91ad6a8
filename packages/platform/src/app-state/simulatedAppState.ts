import { createEvent } from '../simulator/event';
import { createSetting } from '../simulator/setting';
import type { AppStateName } from './appState';

/** None of its own while the page's visibility decides. */
export const appState = createSetting<AppStateName | null>('appState', null);

/** `deviceSimulator.memoryWarning.emit()` */
export const memoryWarning = createEvent<void>();
