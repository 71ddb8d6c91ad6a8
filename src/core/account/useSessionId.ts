import { useIdentityContext } from './identityContext';

/** Identifies this session in business reports. Every login begins a new one. */
export function useSessionId() {
  const { sessionId, setSessionId } = useIdentityContext();
  return { sessionId, setSessionId };
}
