import { createContext, useContext } from 'react';
import type { RouteRecord } from './defineRoute';

export const RegisteredRoutesContext = createContext<readonly RouteRecord[]>([]);

/** The pages that exist now for this person, business and phone. */
export const useRegisteredRoutes = () => useContext(RegisteredRoutesContext);
