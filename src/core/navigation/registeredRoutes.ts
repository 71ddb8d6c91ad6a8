import { createContext, useContext } from 'react';
import type { RouteRecord } from './defineRoute';

export const RegisteredRoutesContext = createContext<readonly RouteRecord[]>([]);

/** The routes that are available for this user, business and phone. */
export const useRegisteredRoutes = () => useContext(RegisteredRoutesContext);
