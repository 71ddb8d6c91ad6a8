import { atom } from 'jotai';

/** Some screen shows a page of the admin, so that its web view can't wait for a quiet moment. */
export const isWebViewWantedState = atom(false);
