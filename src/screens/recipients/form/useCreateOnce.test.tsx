import { renderHook } from '@testing-library/react-native';
import { useCreateOnce } from './useCreateOnce';

type Fault = 'ok' | 'request lost' | 'answer lost' | 'refused';

/** Returns the first result again for a repeated id, as the bank does. */
async function openBank() {
  const made = new Map<string, { name: string }>();
  let fault: Fault = 'ok';
  const lost = { status: 'unclear', userErrors: [] } as const;
  const { result } = await renderHook(() =>
    useCreateOnce<{ name: string }, { name: string }>({
      async create(details, id) {
        if (fault === 'request lost') return lost;
        if (fault === 'refused') return { status: 'refused', userErrors: [{ message: 'Not now' }] };
        const thing = made.get(id) ?? { ...details };
        made.set(id, thing);
        return fault === 'answer lost' ? lost : { status: 'done', made: thing };
      },
      update: async (thing, details) => ({ status: 'done', made: Object.assign(thing, details) }),
      async remove(thing) {
        for (const [id, known] of made) if (known === thing) made.delete(id);
        return fault !== 'answer lost';
      },
    }),
  );
  return {
    made: () => [...made.values()],
    async save(name: string, next: Fault) {
      fault = next;
      await result.current.save({ name });
    },
    takeBack(next: Fault) {
      fault = next;
      return result.current.takeBack();
    },
  };
}

test.each<[string, [name: string, fault: Fault][]]>([
  ['the first attempt is lost', [['Ada', 'request lost']]],
  ['its answer is lost', [['Ada', 'answer lost']]],
  ['an earlier version was saved first', [['Adam', 'answer lost']]],
  [
    'a refusal follows a lost answer',
    [
      ['Ada', 'answer lost'],
      ['Ada', 'refused'],
    ],
  ],
  [
    'a correction was taken back',
    [
      ['Ada', 'request lost'],
      ['Adam', 'answer lost'],
    ],
  ],
])(
  'when %s, the bank has one entry with the latest data, and none after it is discarded',
  async (_, attempts) => {
    const bank = await openBank();
    for (const [name, fault] of attempts) await bank.save(name, fault);
    expect(await bank.takeBack('request lost')).toBe(false);
    await bank.save('Ada', 'ok');
    expect(bank.made()).toEqual([{ name: 'Ada' }]);

    expect(await bank.takeBack('answer lost')).toBe(false);
    expect(await bank.takeBack('ok')).toBe(true);
    expect(bank.made()).toEqual([]);
  },
);
