import { createSetting, keepSettings } from '../simulator/setting';

/** The app reads it when it loads, so a change is kept for the next start. */
export const internalBuild = createSetting('internalBuild', false);
internalBuild.subscribe(() => keepSettings());
