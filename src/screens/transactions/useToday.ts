import { useOnAppRefocus } from '@ledgora/platform';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { toUTCDateKey } from './transactionModel';

/** The current day in UTC, updated when the user returns to the screen or the app. */
export function useToday(): string {
  const [today, setToday] = useState(() => toUTCDateKey(new Date()));
  const lookAgain = useCallback(() => setToday(toUTCDateKey(new Date())), []);
  useFocusEffect(lookAgain);
  useOnAppRefocus(lookAgain);
  return today;
}
