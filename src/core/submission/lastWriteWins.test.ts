import { signOutTasks } from '#core/account';
import { type LatestWrite, lastWriteWins } from './lastWriteWins';

/** Each request is answered by hand. */
function bank() {
  const arrived: string[] = [];
  const answers: Record<string, (answer: string) => void> = {};
  return {
    arrived,
    answer: (name: string) => answers[name]?.(`${name} is set`),
    send: (write: LatestWrite, name: string) =>
      write.send(() => {
        arrived.push(name);
        return new Promise<string>((resolve) => {
          answers[name] = resolve;
        });
      }),
  };
}
const aMoment = () => new Promise((resolve) => setImmediate(resolve));

test('the latest write is sent last, those that waited are dropped, and outdated answers are ignored', async () => {
  const { arrived, answer, send } = bank();
  const first = send(lastWriteWins('pin'), '1111');
  const late = lastWriteWins('pin');
  const second = send(late, '2222');
  const third = send(lastWriteWins('pin'), '3333');
  // The earlier write is only ready now.
  const stale = send(late, '2222 once more');
  await aMoment();
  expect(arrived).toEqual(['1111']);

  answer('1111');
  await aMoment();
  expect(arrived).toEqual(['1111', '3333']);
  answer('3333');
  expect(await Promise.all([first, second, stale, third])).toEqual([
    undefined,
    undefined,
    undefined,
    '3333 is set',
  ]);
});

test('writes to different keys don’t wait for each other, and all end with the session', async () => {
  const { arrived, send } = bank();
  const [one, other] = [lastWriteWins('one card'), lastWriteWins('another card')];
  void send(one, 'one');
  void send(other, 'other');
  expect(arrived).toEqual(['one', 'other']);
  await Promise.all(signOutTasks().map((task) => task.run({ deleteSensitiveData: true })));
  expect([one, other].map((write) => write.isCurrent())).toEqual([false, false]);
});

test('a failed write doesn’t block the next one', async () => {
  const failing = lastWriteWins('alert').send(() => Promise.reject(new Error('cut')));
  const next = lastWriteWins('alert').send(async () => 'set');
  await expect(failing).rejects.toThrow('cut');
  expect(await next).toBe('set');
});
