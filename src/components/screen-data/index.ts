export { DataScroll, DataStates } from './DataScroll';
export { NextPageRow } from './NextPageRow';
export { useAskAnew } from './useAskAnew';
export { type NextPage, useNextPage } from './useNextPage';
export { type ScreenData, useScreenData } from './useScreenData';
