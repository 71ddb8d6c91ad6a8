import { useIdentityContext } from '#core/account';
import { useRootBusinessPublicUuid } from '#core/business';

/** The acceptances that people were last told had failed, by person and business. */
const failed = new Set<string>();

/** When an acceptance that failed turns out to have opened the line of credit, people have to hear that, too. */
export function useFailedAcceptance() {
  const { account } = useIdentityContext();
  const own = `${account?.userInfo.sub} ${useRootBusinessPublicUuid()}`;
  return {
    remember: () => void failed.add(own),
    /** Whether this person was told so. */
    forget: () => failed.delete(own),
  };
}
