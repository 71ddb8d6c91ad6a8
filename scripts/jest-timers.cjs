// The app sets timers for half an hour and longer. Test runs don't wait for them, and a timer that
// is left over would keep a whole app in memory while later files run.
const { setTimeout: start, clearTimeout: cancel } = globalThis;
const plans = new Set();
globalThis.setTimeout = Object.assign((run, ...rest) => {
  const runOnce = (...given) => {
    plans.delete(plan);
    run(...given);
  };
  // Without a function Node throws here, where the timer is set.
  const plan = start(typeof run === 'function' ? runOnce : run, ...rest).unref();
  plans.add(plan);
  return plan;
}, start);
afterAll(() => {
  for (const plan of plans) cancel(plan);
});
