import {
  CheckDepositErrorCode,
  CheckDepositFailureReason,
  CheckDepositStatus,
  withFallback,
} from '#core/schema';
import { getResolvedCheckDepositStatus } from '#screens/transactions';
import type { MetadataOf, TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

type CheckDeposit = NonNullable<MetadataOf<'CheckDepositMetadata'>['checkDeposit']>;
type FieldErrors = CheckDeposit['fieldErrors'];

const getFirstFieldErrorCode = (errors: FieldErrors) =>
  errors?.frontImage?.code ?? errors?.backImage?.code ?? errors?.amount?.code;

/** What the customer has to do about a deposited check; undefined for other transactions. */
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

/** The keys of the texts that explain the problem. */
export const getRequiresActionCopy = withFallback(
  {
    [CheckDepositErrorCode.AccountInfoUnreadable]: 'requiresAction.accountInfoUnreadable',
    [CheckDepositErrorCode.BackLooksLikeFront]: 'requiresAction.backLooksLikeFront',
    [CheckDepositErrorCode.MissingSignature]: 'requiresAction.missingSignature',
  },
  'requiresAction.checkImageUnreadable',
);

export const getFailureReasonCopy = withFallback(
  {
    [CheckDepositFailureReason.Abandoned]: 'failed.abandoned',
    [CheckDepositFailureReason.BadPayee]: 'failed.badPayee',
    [CheckDepositFailureReason.BadRouting]: 'failed.badRouting',
    [CheckDepositFailureReason.Duplicate]: 'failed.duplicate',
    [CheckDepositFailureReason.NotAccepted]: 'failed.notAccepted',
  },
  'failed.contactIssuer',
);
