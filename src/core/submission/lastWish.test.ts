import { signOutTasks } from '#core/account';
import { type LastWish, wishFor } from '.';

/** Each request is answered by hand. */
function bank() {
  const arrived: string[] = [];
  const answers: Record<string, (answer: string) => void> = {};
  return {
    arrived,
    answer: (name: string) => answers[name]?.(`${name} is set`),
    send: (wish: LastWish, name: string) =>
      wish.send(() => {
        arrived.push(name);
        return new Promise<string>((resolve) => {
          answers[name] = resolve;
        });
      }),
  };
}
const aMoment = () => new Promise((resolve) => setImmediate(resolve));

test('the last wish arrives last, what waited before it never does, and one late answer says nothing', async () => {
  const { arrived, answer, send } = bank();
  const first = send(wishFor('pin'), '1111');
  const late = wishFor('pin');
  const second = send(late, '2222');
  const third = send(wishFor('pin'), '3333');
  // The request that was wished for earlier is only ready now.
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

test('wishes about different things wait for nobody, and all end with the login', async () => {
  const { arrived, send } = bank();
  const [one, other] = [wishFor('one card'), wishFor('another card')];
  void send(one, 'one');
  void send(other, 'other');
  expect(arrived).toEqual(['one', 'other']);
  await Promise.all(signOutTasks().map((task) => task.run()));
  expect([one, other].map((wish) => wish.isWanted())).toEqual([false, false]);
});

test('a wish that failed stands in nobody’s way', async () => {
  const failing = wishFor('alert').send(() => Promise.reject(new Error('cut')));
  const next = wishFor('alert').send(async () => 'set');
  await expect(failing).rejects.toThrow('cut');
  expect(await next).toBe('set');
});
