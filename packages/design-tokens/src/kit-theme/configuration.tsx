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

/** Lets an app send the kit's errors to its own log. */
export const AurelinConfiguration = ({
  errorLog,
  children,
}: {
  errorLog: ErrorLog;
  children?: ReactNode;
}) => <ErrorLogContext value={errorLog}>{children}</ErrorLogContext>;

/** The log for errors that don't stop a component of the kit. */
export const useErrorLog = () => useContext(ErrorLogContext);
