import type {
  AddressInput,
  CardCancellationReason,
  CardDeliveryCarrier,
  CardDeliveryStatus,
  CardKind,
  CardStatus,
  FeatureCode,
  Notification,
  Period,
  RiskRestrictionStatus,
  ToravelAccountStatus,
  TrancheFailureReason,
  TransferDeliveryMethodKind,
  TransferRecipientType,
  TransferType,
  WithdrawalRequirementStatus,
} from './api.generated';
import type { Ledger } from './Ledger';

export interface Card {
  readonly id: string;
  readonly kind: CardKind;
  readonly accountId: string;
  readonly last4: string;
  /** The colleague who holds it; absent for the user's own cards. */
  readonly heldBy?: string;
  status: CardStatus;
  /** The PIN that its holder chose last. */
  pin?: string;
  readonly createdAt: Date;
  /** Its last day is the last one of that month. */
  readonly expires: Date;
  cancellationReason?: CardCancellationReason;
  wasEverActive: boolean;
  delivery?: {
    status: CardDeliveryStatus;
    expected: Date;
    carrier?: CardDeliveryCarrier;
    address: AddressInput;
  };
  replacementForId?: string;
  dailyCents: number;
  dailyCashCents: number;
}

export interface DeliveryMethod {
  readonly id: string;
  kind: TransferDeliveryMethodKind;
  accountNumber: string;
  routingNumber: string;
  address?: AddressInput | null;
}

export interface Recipient {
  readonly id: string;
  name: string;
  nickname: string | null;
  type: TransferRecipientType;
  methods: DeliveryMethod[];
  lastUsedMethodId?: string;
}

/** The business's account at another bank. */
export interface ExternalAccount {
  readonly id: string;
  institution: string;
  lastDigits: string | null;
  status:
    | 'initial'
    | 'active'
    | 'removed'
    | 'authorization_revoked'
    | 'reauthorization_needed'
    | 'errored';
}

export interface Limit {
  type: TransferType;
  period: Period;
  cents: number | null;
  count: number | null;
}

/** Money borrowed in one go. */
export interface Draw {
  readonly id: string;
  name: string;
  cents: number;
  requested: Date;
  /** The account that the money goes to. */
  destinationId?: string;
  /** A loan that pays for card purchases; the others pay out cash. */
  isCardSpend?: boolean;
  funded?: Date;
  repaid?: Date;
  /** The day on which its repayment begins. */
  repaysFrom: Date;
  repaidCents: number;
  interestCents: number;
  failure?: TrancheFailureReason;
}

export interface Credit {
  readonly id: string;
  status: ToravelAccountStatus;
  limitCents: number;
  /** Shares of one, as text; there is no price while the bank still works it out. */
  price: { rate: string; monthlyRate: string; remittanceRate: string } | null;
  acceptedAt: Date | null;
  readonly draws: Draw[];
  /** Proofs of who owns the business; a reference leads back to one that was begun. */
  identityChecks: IdentityCheck[];
}

export interface IdentityCheck {
  status: WithdrawalRequirementStatus;
  reference?: string;
}

/** A business as the bank keeps it. */
export interface BankBusiness {
  /** Names the business in addresses. */
  readonly publicUuid: string;
  /** The bank's own number for it. */
  readonly id: string;
  readonly name: string;
  /** The store that owns it; 0 for none. */
  readonly storeId: number;
  /** Where it sells. The first one of the type "shop" tells the app which store to work on. */
  readonly connections: { type: string; name: string | null; domain: string | null }[];
  /** The person in whose name its cards are. */
  readonly holder: { id: string; name: string; phone: string };
  readonly address: AddressInput;
  readonly apyRate: string;
  readonly ledger: Ledger;
  readonly cards: Card[];
  readonly recipients: Recipient[];
  readonly externalAccounts: ExternalAccount[];
  readonly limits: Limit[];
  credit: Credit | null;
  /** The line of credit as it was at first. */
  readonly usualCredit: Credit | null;
  /** Features that the bank has disabled for this business. */
  readonly withheld: Set<FeatureCode>;
  /** While it is set, money can't be moved until the bank knows who owns the business. */
  restriction: RiskRestrictionStatus | null;
  cardsDisabled: boolean;
  /** Features of the app that are on for its store, by the names that the servers use. */
  readonly betaFlags: readonly string[];
  readonly notifications: Map<Notification, boolean>;
  /** Where the last card was sent. */
  shippingAddress: AddressInput | null;
  /** When the business was first opened on a phone. */
  firstSignIn: string | null;
  /** From this day on cards no longer work, since they weren't used. */
  deactivatedFrom?: Date;
  /** The bank must still learn who owns it. */
  needsInformation?: boolean;
  /** The first answer to each request, by its operation and idempotency key. */
  readonly done: Map<string, object>;
  /** Accounts at other banks that are being connected, with the account that each replaces. */
  readonly linking: Map<string, string | null>;
}
