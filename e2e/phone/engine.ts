import vm from 'node:vm';

/** A JavaScript engine like the phone's, Hermes, which lacks some of what Node has. */
export function createEngine() {
  const engine: any = vm.createContext(vm.constants.DONT_CONTEXTIFY);
  const { NumberFormat, DateTimeFormat, Collator, getCanonicalLocales } = engine.Intl;
  engine.Intl = { NumberFormat, DateTimeFormat, Collator, getCanonicalLocales };
  delete engine.Array.fromAsync;
  delete engine.Array.prototype.toSorted;
  delete engine.Map.groupBy;
  delete engine.Object.groupBy;
  // Node 20 has no helpers for iterators either.
  const iterators = engine.Iterator?.prototype ?? {};
  for (const helper of Object.getOwnPropertyNames(iterators)) delete iterators[helper];
  delete engine.SharedArrayBuffer;
  for (const name of ['console', 'FinalizationRegistry', 'Iterator', 'Temporal', 'WebAssembly'])
    delete engine[name];
  return engine;
}
