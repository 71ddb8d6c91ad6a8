import { buildSettings } from '@ledgora/platform';
import { type Atom, createStore } from 'jotai';
import { BetaFlagName, betaFlagOverridesState } from './betaFlags';
import { deviceFlagOverridesState, KIVARO_ENABLED_FLAG } from './deviceFlags';

/** The overrides that an app reads from storage when it starts now. */
async function overridesAtStart() {
  const store = createStore();
  const states: Atom<object>[] = [deviceFlagOverridesState, betaFlagOverridesState];
  for (const state of states) store.sub(state, () => {});
  await new Promise(setImmediate);
  return states.map((state) => store.get(state));
}

test("a flag that was switched on a phone doesn't count in the build that customers get", async () => {
  const store = createStore();
  await store.set(deviceFlagOverridesState, { [KIVARO_ENABLED_FLAG]: true });
  await store.set(betaFlagOverridesState, { [BetaFlagName.CheckDeposits]: true });
  expect(await overridesAtStart()).toEqual([
    { KIVARO_ENABLED_FLAG: true },
    { CheckDeposits: true },
  ]);

  jest.replaceProperty(buildSettings, 'flavour', 'release');
  expect(await overridesAtStart()).toEqual([{}, {}]);
});
