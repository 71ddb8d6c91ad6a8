// The app plans what it does later for as long as it lives. No test run waits for that, and no later file
// of tests shares the memory with it: one plan for the next half hour keeps a whole app.
const { setTimeout: start, clearTimeout: cancel } = globalThis;
const plans = new Set();
globalThis.setTimeout = Object.assign((run, ...rest) => {
  const plan = start(
    (...given) => {
      plans.delete(plan);
      run(...given);
    },
    ...rest,
  ).unref();
  plans.add(plan);
  return plan;
}, start);
afterAll(() => {
  for (const plan of plans) cancel(plan);
});
