import { useOnAppRefocus } from '@ledgora/platform';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { toUTCDateKey } from './transactionModel';

/** Today's day in UTC, looked up again whenever the person comes back: another may have begun. */
export function useToday(): string {
  const [today, setToday] = useState(() => toUTCDateKey(new Date()));
  const lookAgain = useCallback(() => setToday(toUTCDateKey(new Date())), []);
  useFocusEffect(lookAgain);
  useOnAppRefocus(lookAgain);
  return today;
}
