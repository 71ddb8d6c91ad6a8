import { createContext, useContext } from 'react';

export const ResetDestinationsContext = createContext<() => void>(() => {});

/** Empties the list of stores; outside the destinations provider there is none. */
export const useResetDestinations = () => useContext(ResetDestinationsContext);
