const { subscribe } = require('node:diagnostics_channel');
const path = require('node:path');

// Jest has no public list of its workers.
const workers = new Set();
subscribe('child_process', ({ process: worker }) => {
  workers.add(worker);
  worker.once('exit', () => workers.delete(worker));
});

/**
 * A worker can hang in a loop or within Node itself, where a test's time limit doesn't end it, and
 * Jest would wait for ever. Every test has three minutes, so after ten without any result a worker
 * hangs.
 */
module.exports = class {
  running = new Set();
  quietTurns = 0;

  onRunStart() {
    // Counts turns of the timer instead of time, which also passes while a laptop sleeps.
    this.clock = setInterval(() => {
      if (++this.quietTurns === 60) this.end();
    }, 10_000);
  }
  onTestFileStart(test) {
    this.running.add(test.path);
    this.quietTurns = 0;
  }
  onTestCaseStart() {
    this.quietTurns = 0;
  }
  onTestCaseResult() {
    this.quietTurns = 0;
  }
  onTestFileResult(test) {
    this.running.delete(test.path);
    this.quietTurns = 0;
  }
  onRunComplete() {
    clearInterval(this.clock);
  }

  /** Jest counts the file of a killed worker as failed, and goes on to report the results. */
  end() {
    const files = [...this.running].map((file) => path.relative('', file)).join(', ');
    console.error(`No test has ended for ten minutes. Still running, and ended now: ${files}`);
    for (const worker of workers) worker.kill('SIGKILL');
  }
};
