import { Box } from '@ledgora/design-kit';
import { StyleSheet } from 'react-native';
import { Spinner } from './Spinner';

/** A spinner in the middle of content that is loading. */
export const CoveringSpinner = () => (
  <Box
    testID="loadingSpinner"
    style={StyleSheet.absoluteFill}
    alignItems="center"
    justifyContent="center"
  >
    <Spinner />
  </Box>
);
