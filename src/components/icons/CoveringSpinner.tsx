import { Box } from '@ledgora/design-kit';
import { StyleSheet } from 'react-native';
import { Spinner } from './Spinner';

/** Turns in the middle of what it covers, for as long as that loads. */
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
