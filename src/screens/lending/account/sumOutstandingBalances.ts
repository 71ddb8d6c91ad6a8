import type { FundaraWalletAccount } from '../fundaraWalletAccount';
import type { Money } from '../line/lineOfCreditAccount';

/** Adds whole cents, which avoids rounding errors. */
export function sumOutstandingBalances(
  draws: FundaraWalletAccount['tranches']['nodes'],
): Money | undefined {
  const [first] = draws;
  if (!first) return undefined;
  const cents = draws.reduce(
    (sum, { outstandingBalance }) => sum + Math.round(Number(outstandingBalance.amount) * 100),
    0,
  );
  return { ...first.outstandingBalance, amount: (cents / 100).toFixed(2) };
}
