import { Observability } from '@ledgora/observability';
import { createContext, type ReactNode, useContext } from 'react';

export type ErrorLog = (error: unknown) => void;

const ErrorLogContext = createContext<ErrorLog>((error) =>
  Observability.logger.warn({
    tags: ['DesignKit'],
    message: 'The phone did not answer a question of the design kit',
    error: error as Error,
  }),
);

/** Lets an app take the kit's failures to a log of its own. */
export const AurelinConfiguration = ({
  errorLog,
  children,
}: {
  errorLog: ErrorLog;
  children?: ReactNode;
}) => <ErrorLogContext value={errorLog}>{children}</ErrorLogContext>;

/** Where components of the kit report what failed without stopping them. */
export const useErrorLog = () => useContext(ErrorLogContext);
