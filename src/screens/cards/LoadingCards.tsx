import { Box } from '@ledgora/design-kit';
import { Spinner } from '#components/icons';

/** Stands in the middle of a page until its cards are known. */
export const LoadingCards = () => (
  <Box testID="loadingSpinner" flex={1} alignItems="center" justifyContent="center">
    <Spinner />
  </Box>
);
