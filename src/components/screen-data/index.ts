export { DataScroll, DataStates } from './DataScroll';
export { NextPageRow } from './NextPageRow';
export { useFetchLatest } from './useFetchLatest';
export { type NextPage, useNextPage } from './useNextPage';
export { useReloadOnReturn } from './useReloadOnReturn';
export { type ScreenData, useScreenData } from './useScreenData';
export { useTellFailedRefresh } from './useTellFailedRefresh';
