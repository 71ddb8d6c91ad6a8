import type { MoveMoneyAction } from './transferInput';

/**
 * The texts of the page that confirms a payment. Those that are missing default to a transfer's.
 */
export interface MoveMoneySuccessState {
  /** The form that opens for another transfer. */
  action: MoveMoneyAction;
  amount: string;
  subtitle: string;
  title?: string | null;
  ctaLabel?: string | null;
  onCta?: (() => void) | null;
  ctaTrackingName?: string | null;
}
