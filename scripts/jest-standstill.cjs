const { subscribe } = require('node:diagnostics_channel');
const path = require('node:path');

// Jest keeps its workers to itself.
const workers = new Set();
subscribe('child_process', ({ process: worker }) => {
  workers.add(worker);
  worker.once('exit', () => workers.delete(worker));
});

/**
 * A worker can come to a stop where no time limit of a test reaches it, in a loop or within Node itself, and Jest
 * would wait for it without a word. Every test has three minutes: ten without any news are no busy machine.
 */
module.exports = class {
  running = new Set();
  quietTurns = 0;

  onRunStart() {
    // Counted by turns: a laptop that has slept has not waited.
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

  /** Jest goes on when a worker is gone: it counts the worker's file as failed, and tells the results. */
  end() {
    const files = [...this.running].map((file) => path.relative('', file)).join(', ');
    console.error(`No test has ended for ten minutes. Still running, and ended now: ${files}`);
    for (const worker of workers) worker.kill('SIGKILL');
  }
};
