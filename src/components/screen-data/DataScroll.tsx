import { AppRefreshControl, Box } from '@ledgora/design-kit';
import type { ReactNode } from 'react';
import { NetworkError } from '#components/network-error';
import { PageScroll, useScreenHeaderHeight } from '#components/screen';
import { SkeletonCrossfade } from '#components/skeleton';
import type { ScreenData } from './useScreenData';

interface DataStatesProps<Data> {
  state: ScreenData<Data>;
  /** A placeholder in the shape of the content, until that is loaded. */
  placeholder: ReactNode;
  children: (data: Data) => ReactNode;
}

/**
 * Draws the states of a screen whose content scrolls by itself: a list adds its own padding for the
 * header and the footer.
 */
export function DataStates<Data>({ state, placeholder, children }: DataStatesProps<Data>) {
  if (state.status === 'failed')
    return (
      <NetworkError error={state.error} isRetrying={state.isRetrying} onRefresh={state.retry} />
    );
  return (
    <SkeletonCrossfade loading={state.status === 'loading'} skeleton={placeholder}>
      {state.status === 'ready' && children(state.data)}
    </SkeletonCrossfade>
  );
}

interface DataScrollProps<Data> extends DataStatesProps<Data> {
  /** The name of pull-to-refresh in reports; without it the content can't be pulled. */
  trackingName?: string;
}

/** The body of a screen that shows what `useScreenData` reads, between its header and its footer. */
export function DataScroll<Data>({
  state,
  placeholder,
  trackingName,
  children,
}: DataScrollProps<Data>) {
  const paddingTop = useScreenHeaderHeight();
  return (
    <DataStates
      state={state}
      placeholder={
        <Box flex={1} style={{ paddingTop }}>
          {placeholder}
        </Box>
      }
    >
      {(data) => (
        <PageScroll
          refreshControl={
            trackingName && state.status === 'ready' ? (
              <AppRefreshControl
                trackingName={trackingName}
                refreshing={state.isRefreshing}
                progressViewOffset={paddingTop}
                onRefresh={state.refresh}
              />
            ) : undefined
          }
        >
          {children(data)}
        </PageScroll>
      )}
    </DataStates>
  );
}
