// The app plans what it does later for as long as it lives. No test run waits for that, and no later file
// of tests shares the memory with it: one plan for the next half hour keeps a whole app.
const { setTimeout: start, clearTimeout: cancel } = globalThis;
const plans = new Set();
globalThis.setTimeout = Object.assign((run, ...rest) => {
  const runOnce = (...given) => {
    plans.delete(plan);
    run(...given);
  };
  // What can't be run is refused here, where it was planned.
  const plan = start(typeof run === 'function' ? runOnce : run, ...rest).unref();
  plans.add(plan);
  return plan;
}, start);
afterAll(() => {
  for (const plan of plans) cancel(plan);
});
