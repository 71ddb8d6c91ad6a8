import { ComponentType, InteractionType, useTracking } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { files, onceSeenFor } from '@ledgora/platform';
import { useFileUploadLinkMutation, useFinalizeFileUploadMutation } from '#api/banking/moveMoney';
import { useOwnScreen } from '#core/navigation';
import { type CreateFileUploadLinkInput, FileUploadPurpose } from '#core/schema';
import { askBank, type BankAnswer, retryOnce } from '#core/submission';
import type { CapturedImage } from './checkDepositCaptureRoute';
import { describeCheckImage } from './checkImageFile';
import { checkDepositFormStrings } from './strings';

const RETRY_DELAY_MS = 1000;
const mutationOptions = { fetchPolicy: 'no-cache', errorPolicy: 'all' } as const;

/** The bank's own message about a photo, which the user can read. */
class CheckDepositUploadUserError extends Error {
  override name = 'CheckDepositUploadUserError';
}

/**
 * Returns what the bank has created. Otherwise throws its message, if it sent one, or the error.
 */
function madeOf<Made>(answer: BankAnswer<Made>, failure: string): Made {
  if (answer.status === 'done' && !answer.graphQLErrors) return answer.made;
  const userError = 'userErrors' in answer && answer.userErrors.find(({ message }) => message);
  if (userError) throw new CheckDepositUploadUserError(userError.message);
  throw ('error' in answer && answer.error) || new Error(failure);
}

interface UploadRequest {
  filePath: string;
  imageType: CapturedImage['type'];
}
/** Both are null if the user has left the screen. */
interface UploadResult {
  data: { signedId: string } | null;
  error: { message: string } | null;
}

/** Uploads a photo of a check directly from its file, and returns the bank's id for it. */
export function useCheckImageUpload() {
  const [i18n] = useI18n(checkDepositFormStrings);
  const [createLink] = useFileUploadLinkMutation(mutationOptions);
  const [finalize] = useFinalizeFileUploadMutation(mutationOptions);
  const { trackPress } = useTracking({
    press: { componentType: ComponentType.Button, interactionType: InteractionType.Press },
  });
  const screen = useOwnScreen();

  async function requestLink(input: CreateFileUploadLinkInput) {
    const answer = await retryOnce(() =>
      askBank(
        () => createLink({ variables: { input } }),
        ({ fileUploadLink: link }) =>
          link?.signedId && link.signedUrl
            ? { signedId: link.signedId, signedUrl: link.signedUrl, headers: link.headers }
            : undefined,
      ),
    );
    const { headers, ...link } = madeOf(answer, 'Failed to create file upload link');
    return {
      ...link,
      headers: Object.fromEntries(headers.map(({ name, value }) => [name, value])),
    };
  }

  /** Sends the photo itself, the longest request, which a gap in reception breaks most easily. */
  async function store(filePath: string, url: string, headers: Record<string, string>) {
    const put = () => files.put(filePath, url, { headers, signal: screen.signal });
    const status = await put().catch(async () => {
      await new Promise<void>((resolve) => onceSeenFor(RETRY_DELAY_MS, resolve));
      return put();
    });
    if (status < 200 || status >= 300) throw new Error(`Failed to upload file: ${status}`);
  }

  async function finish(linkId: string) {
    const answer = await retryOnce(() =>
      askBank(
        () => finalize({ variables: { input: { signedId: linkId } } }),
        ({ uploadedFile }) => uploadedFile,
      ),
    );
    const { signedId } = madeOf(answer, 'Failed to finalize file upload');
    return { signedId };
  }

  async function uploadCheckImage({ filePath, imageType }: UploadRequest): Promise<UploadResult> {
    const { signal } = screen;
    const stopIfGone = () => {
      if (signal.aborted) throw Object.assign(new Error(), { name: 'AbortError' });
    };
    try {
      const facts = await describeCheckImage(filePath);
      const link = await requestLink({ ...facts, purpose: FileUploadPurpose.CheckDeposit });
      stopIfGone();
      const { headers, signedUrl } = link;
      await store(filePath, signedUrl, headers);
      stopIfGone();
      const data = await finish(link.signedId);
      stopIfGone();
      trackPress({ trackingName: 'CheckDepositUploadImageButton', componentValue: imageType });
      return { data, error: null };
    } catch (error) {
      if (signal.aborted || (error instanceof Error && error.name === 'AbortError'))
        return { data: null, error: null };
      if (error instanceof CheckDepositUploadUserError)
        return { data: null, error: { message: error.message } };
      Observability.logger.error({
        tags: ['useCheckImageUpload'],
        message: 'Exception uploading check image',
        error,
      });
      return { data: null, error: { message: i18n.translate('CheckDepositForm.errors.upload') } };
    }
  }
  return { uploadCheckImage };
}
