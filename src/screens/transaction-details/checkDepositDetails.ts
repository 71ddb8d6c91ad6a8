import { CheckDepositErrorCode, CheckDepositFailureReason, CheckDepositStatus } from '#core/schema';
import { getResolvedCheckDepositStatus } from '#screens/transactions';
import type { MetadataOf, TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

type CheckDeposit = NonNullable<MetadataOf<'CheckDepositMetadata'>['checkDeposit']>;
type FieldErrors = CheckDeposit['fieldErrors'];

const getFirstFieldErrorCode = (errors: FieldErrors) =>
  errors?.frontImage?.code ?? errors?.backImage?.code ?? errors?.amount?.code;

/** What a deposited check needs from the customer; nothing for other transactions. */
export function getCheckDepositTransactionDetails(metadata: TransactionV3Fragment['metadata']) {
  if (metadata?.__typename !== 'CheckDepositMetadata' || !metadata.checkDeposit) return undefined;
  const { checkDeposit } = metadata;
  switch (getResolvedCheckDepositStatus(metadata)) {
    case CheckDepositStatus.RequiresUserAction: {
      const errorCode = getFirstFieldErrorCode(checkDeposit.fieldErrors);
      return { variant: 'actionRequired', checkDeposit, errorCode } as const;
    }
    case CheckDepositStatus.Failed:
      return { variant: 'failed', checkDeposit } as const;
    default:
      return { variant: 'standard', checkDeposit } as const;
  }
}

const requiresActionCopies = {
  [CheckDepositErrorCode.AccountInfoUnreadable]: 'accountInfoUnreadable',
  [CheckDepositErrorCode.BackLooksLikeFront]: 'backLooksLikeFront',
  [CheckDepositErrorCode.CheckImageUnreadable]: 'checkImageUnreadable',
  [CheckDepositErrorCode.MissingSignature]: 'missingSignature',
} as const;

const failureReasonCopies = {
  [CheckDepositFailureReason.Abandoned]: 'abandoned',
  [CheckDepositFailureReason.BadPayee]: 'badPayee',
  [CheckDepositFailureReason.BadRouting]: 'badRouting',
  [CheckDepositFailureReason.ContactIssuer]: 'contactIssuer',
  [CheckDepositFailureReason.Duplicate]: 'duplicate',
  [CheckDepositFailureReason.NotAccepted]: 'notAccepted',
} as const;

/** The key of the text that tells what is wrong; the bank may know reasons that the app doesn't. */
export const getRequiresActionCopy = (code?: CheckDepositErrorCode | null) =>
  `requiresAction.${(code && requiresActionCopies[code]) ?? 'checkImageUnreadable'}` as const;

export const getFailureReasonCopy = (reason?: CheckDepositFailureReason | null) =>
  `failed.${(reason && failureReasonCopies[reason]) ?? 'contactIssuer'}` as const;
