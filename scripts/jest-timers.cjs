// The app plans what it does later for as long as it lives. No test run waits for that, and no later file
// of tests shares the memory with it: one plan for the next half hour keeps a whole app.
const { setTimeout: start, clearTimeout: cancel } = globalThis;
const plans = [];
globalThis.setTimeout = Object.assign((...plan) => {
  const timer = start(...plan).unref();
  // Weakly: what has run keeps nothing.
  plans.push(new WeakRef(timer));
  return timer;
}, start);
afterAll(() => {
  for (const plan of plans) cancel(plan.deref());
});
