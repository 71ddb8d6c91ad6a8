/*
 * Checks when a request is sent again and what the caller gets in the end, under fake timers so
 * that no pause takes real time. The simulated network answers from a list and notes when each
 * request arrives, and `outcomeOf` turns a status or an error name into one value to compare.
 */
import { deviceSimulator } from '@ledgora/platform';
import { makeRetriableFetch } from './retriableFetch';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  deviceSimulator.reset();
});

/**
 * Answers with these statuses in turn; "lost" fails the request after it was executed, "silence"
 * never answers.
 */
function answerInTurn(...answers: (number | 'lost' | 'silence')[]) {
  const start = Date.now();
  const times: number[] = [];
  deviceSimulator.network.connect(async () => {
    times.push(Date.now() - start);
    const answer = answers[times.length - 1];
    if (answer === 'silence') return new Promise(() => {});
    if (typeof answer !== 'number') throw new Error('lost');
    return new Response(null, { status: answer });
  });
  return times;
}
const outcomeOf = (response: Promise<Response>) =>
  response.then(
    ({ status }) => status,
    (error: Error) => error.name,
  );

test.each([
  [[502, 'lost', 200], 200, [0, 300, 900]],
  [[429, 429, 429, 429, 200], 429, [0, 300, 900, 2100]],
  [['lost', 'lost', 'lost', 'lost', 200], 'TypeError', [0, 300, 900, 2100]],
  [[500, 200], 500, [0]],
  [['silence', 200], 'AbortError', [0]],
] as const)('%j end in %s', async (answers, outcome, expected) => {
  const times = answerInTurn(...answers);
  const result = outcomeOf(makeRetriableFetch()('https://bank.example'));
  // Pauses of 300, 600 and 1200 ms put the attempts at 0, 300, 900 and 2100. The 30 seconds also
  // reach the default timeout, which ends the silent request.
  await jest.advanceTimersByTimeAsync(30_000);
  expect(await result).toBe(outcome);
  expect(times).toEqual(expected);
});

test('a request is not retried after the caller has aborted it', async () => {
  const times = answerInTurn(502, 200);
  const controller = new AbortController();
  const { signal } = controller;
  const result = outcomeOf(makeRetriableFetch()('https://bank.example', { signal }));
  // At 100 ms the first pause of 300 ms is still running, so the abort falls between two attempts.
  await jest.advanceTimersByTimeAsync(100);
  controller.abort();
  expect(await result).toBe('AbortError');
  expect(times).toEqual([0]);
});
