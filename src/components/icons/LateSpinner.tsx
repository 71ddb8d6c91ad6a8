import { useState } from 'react';
import { useTimeLimit } from '#components/time-limit';
import { CoveringSpinner } from './CoveringSpinner';

/** A spinner that appears after a second, since quick loading needs none. */
export function LateSpinner() {
  const [isLate, setLate] = useState(false);
  useTimeLimit(true, 1000, () => setLate(true));
  return isLate && <CoveringSpinner />;
}
