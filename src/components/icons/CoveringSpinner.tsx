import { Box } from '@ledgora/design-kit';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTimeLimit } from '#components/time-limit';
import { Spinner } from './Spinner';

/** Turns in the middle of what it covers, for as long as that loads. */
export const CoveringSpinner = () => (
  <Box style={StyleSheet.absoluteFill} alignItems="center" justifyContent="center">
    <Spinner />
  </Box>
);

/** Comes only once somebody has waited for a second. */
export function LateSpinner() {
  const [isLate, setLate] = useState(false);
  useTimeLimit(true, 1000, () => setLate(true));
  return isLate && <CoveringSpinner />;
}
