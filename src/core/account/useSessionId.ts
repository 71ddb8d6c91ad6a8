import { useIdentityContext } from './identityContext';

/** Names this session in business reports; a new one begins with every login. */
export function useSessionId() {
  const { sessionId, setSessionId } = useIdentityContext();
  return { sessionId, setSessionId };
}
