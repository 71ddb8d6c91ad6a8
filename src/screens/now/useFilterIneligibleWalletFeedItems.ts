import { Observability } from '@ledgora/observability';
import { answerWithin, canAddCardToWallet } from '@ledgora/platform';
import { useEffect, useMemo, useState } from 'react';
import type { FeedItem } from './feedItems';

/**
 * After this time the wallet counts as refusing the card, since the whole feed waits for its
 * answer.
 */
const ANSWER_WITHIN_MS = 3000;

interface Question {
  id: string;
  cardLastFour: string | null;
  primaryAccountIdentifier: string | null;
}

/**
 * Removes the offers for cards that the phone's wallet can't take. `isPending` is true until the
 * wallet has answered. It is asked again at each `load` of the feed: it may have been busy, or have
 * the card by now.
 */
export function useFilterIneligibleWalletFeedItems(
  items: readonly FeedItem[],
  load: string,
): readonly [isPending: boolean, items: readonly FeedItem[]] {
  const questions = items.flatMap((item): Question[] =>
    item.__typename === 'AddToWalletFeedItemV1'
      ? [
          {
            id: item.id,
            cardLastFour: item.walletCard.last4,
            primaryAccountIdentifier: item.wallet.primaryAccountIdentifier || null,
          },
        ]
      : [],
  );
  // As text, so that the previous answer holds for the same cards.
  const asked = JSON.stringify(questions);
  const [answer, setAnswer] = useState<{ asked: string; eligible: readonly string[] }>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: another load is another question
  useEffect(() => {
    let isSuperseded = false;
    findEligible(JSON.parse(asked)).then((eligible) => {
      const news = { asked, eligible };
      // Setting an equal answer would render the whole feed again.
      if (!isSuperseded)
        setAnswer((known) => (JSON.stringify(known) === JSON.stringify(news) ? known : news));
    });
    return () => {
      isSuperseded = true;
    };
  }, [asked, load]);

  const eligible = answer?.asked === asked ? answer.eligible : undefined;
  const shown = useMemo(
    () =>
      items.filter(
        ({ __typename, id }) => __typename !== 'AddToWalletFeedItemV1' || eligible?.includes(id),
      ),
    [items, eligible],
  );
  return [questions.length > 0 && !eligible, shown];
}

async function findEligible(questions: readonly Question[]): Promise<string[]> {
  const answers = await Promise.all(questions.map(isEligible));
  return questions.flatMap(({ id }, index) => (answers[index] ? [id] : []));
}

async function isEligible({ cardLastFour, primaryAccountIdentifier }: Question) {
  if (cardLastFour === null) return false;
  try {
    const check = canAddCardToWallet({
      primaryAccountIdentifier,
      cardLastFour,
      supportsTapToPay: false,
      testEnvironment: false,
    });
    const answer = await answerWithin(ANSWER_WITHIN_MS, check);
    if (answer?.error) report('Error returned from canAddCardToWallet', answer.error);
    if (!answer || answer.error) return false;
    return (
      answer.canAddCard || answer.details?.status === 'TOKEN_STATE_NEEDS_IDENTITY_VERIFICATION'
    );
  } catch (error) {
    report('Exception checking if card can be added to wallet', error);
    return false;
  }
}

const report = (message: string, error: unknown) =>
  Observability.logger.error({
    tags: ['useFilterIneligibleWalletFeedItems', 'checkWalletEligibility'],
    message,
    error,
  });
