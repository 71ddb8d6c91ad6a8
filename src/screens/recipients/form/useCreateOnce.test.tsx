import { renderHook } from '@testing-library/react-native';
import { useCreateOnce } from './useCreateOnce';

type Fate = 'ok' | 'request lost' | 'answer lost' | 'refused';

/** Answers a repeated id with its first result, as the bank does. */
async function openBank() {
  const made = new Map<string, { name: string }>();
  let fate: Fate = 'ok';
  const { result } = await renderHook(() =>
    useCreateOnce<{ name: string }, { name: string }>({
      async create(details, id) {
        if (fate === 'request lost') throw new Error(fate);
        if (fate === 'refused') return { userErrors: [{ message: 'Not now' }] as never };
        const thing = made.get(id) ?? { ...details };
        made.set(id, thing);
        if (fate === 'answer lost') throw new Error(fate);
        return { made: thing };
      },
      update: async (thing, details) => ({ made: Object.assign(thing, details) }),
    }),
  );
  return {
    made: () => [...made.values()],
    async save(name: string, next: Fate) {
      fate = next;
      await result.current.save({ name }).catch(() => {});
    },
  };
}

test.each<[string, [name: string, fate: Fate][]]>([
  ['the first attempt is lost', [['Ada', 'request lost']]],
  ['its answer is lost', [['Ada', 'answer lost']]],
  ['something else arrived before', [['Adam', 'answer lost']]],
  [
    'a refusal follows a lost answer',
    [
      ['Ada', 'answer lost'],
      ['Ada', 'refused'],
    ],
  ],
  [
    'it was corrected to and fro',
    [
      ['Ada', 'request lost'],
      ['Adam', 'answer lost'],
    ],
  ],
])('the bank holds one thing, as it was sent last, when %s', async (_, attempts) => {
  const bank = await openBank();
  for (const [name, fate] of attempts) await bank.save(name, fate);
  await bank.save('Ada', 'ok');
  expect(bank.made()).toEqual([{ name: 'Ada' }]);
});
