import { atom } from 'jotai';

/** Whether a screen shows an admin page, so that the web views must load now instead of later. */
export const isWebViewWantedState = atom(false);
