import { useState } from 'react';
import { useTimeLimit } from '#components/time-limit';
import { CoveringSpinner } from './CoveringSpinner';

/** Comes only once somebody has waited for a second. */
export function LateSpinner() {
  const [isLate, setLate] = useState(false);
  useTimeLimit(true, 1000, () => setLate(true));
  return isLate && <CoveringSpinner />;
}
