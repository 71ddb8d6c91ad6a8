// The app plans what it does later for as long as it lives. No test run waits for that.
const { setTimeout: start } = globalThis;
globalThis.setTimeout = Object.assign((...plan) => start(...plan).unref(), start);
