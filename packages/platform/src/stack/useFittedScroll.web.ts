import type * as phone from './useFittedScroll';

/** The browser's sheets are never higher than the screen. */
export const useFittedScroll: typeof phone.useFittedScroll = () => ({});
