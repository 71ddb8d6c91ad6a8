import type { MoveMoneyAction } from './transferInput';

/** What the sheet says once money has moved; without the optional ones it speaks of a transfer. */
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
