// All tests: types, lint and format, unit and component tests, then browser tests on the built app and those of the
// Android bundle.
// `npm test src/screens/cards` runs only the unit and component tests of that folder.
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import path from 'node:path';
import { chromium } from './chromium.mjs';
import { build, checkMainScript, prepare, root, run } from './run.mjs';

await prepare();
const node = process.execPath;
const [place = '--'] = process.argv.slice(2);
if (!place.startsWith('--'))
  process.exit(await run(node, ['node_modules/jest/bin/jest.js', ...process.argv.slice(2)]));

const results = {
  jest: path.join(root, 'dist/results/jest.json'),
  browser: path.join(root, 'dist/results/browser.json'),
};
for (const file of Object.values(results)) rmSync(file, { force: true });
mkdirSync(path.join(root, 'dist/results'), { recursive: true });
const CHROMIUM = chromium();

const steps = {};
const step = async (name, result) => {
  steps[name] = await result;
};
// Before the bundler and Jest look through the folders: this one makes some.
await step('Android project', run(node, ['scripts/android-project.mjs']));
await Promise.all([
  step('types', run(node, ['node_modules/typescript/bin/tsc'])),
  step(
    'lint and format',
    run(node, ['node_modules/@biomejs/biome/bin/biome', 'ci', '--diagnostic-level=error']),
  ),
  step(
    'unit and component tests',
    run(
      node,
      ['node_modules/jest/bin/jest.js', '--json', `--outputFile=${results.jest}`, '--silent'],
      { SECOND_TRY: '1' },
    ),
  ),
  step('web bundle', build()).then(() => step('Android bundle', build('android'))),
]);
if (steps['web bundle'] === 0) await step('size of the main script', checkMainScript());
await step(
  'browser tests',
  run(node, ['node_modules/@playwright/test/cli.js', 'test'], {
    CHROMIUM,
    RESULTS: results.browser,
  }),
);

const read = (file) => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : undefined);
const jest = read(results.jest);
const report = read(results.browser);
const browser = report?.stats;
const passed = (jest?.numPassedTests ?? 0) + (browser?.expected ?? 0) + (browser?.flaky ?? 0);
// A suite that can't be loaded has failed without a failed test.
const failed =
  (jest?.numFailedTests ?? 0) + (jest?.numRuntimeErrorTestSuites ?? 1) + (browser?.unexpected ?? 1);
// A test that passed only at its second try is named, since the cause may be a fault and not a busy
// machine.
const unsteady = ({ specs = [], suites = [] }) => [
  ...specs.filter(({ tests }) => tests.some(({ status }) => status === 'flaky')),
  ...suites.flatMap(unsteady),
];
const triedAgain = [
  ...(jest?.testResults ?? []).flatMap(({ name, assertionResults }) =>
    assertionResults
      .filter(({ status, invocations }) => status === 'passed' && invocations > 1)
      .map(({ title }) => ({ file: path.relative(root, name), title })),
  ),
  ...unsteady(report ?? {}),
];
for (const { file, title } of triedAgain)
  console.log(`passed only when tried again: ${file}, ${title}`);
const broken = Object.keys(steps).filter((name) => steps[name] !== 0);
for (const name of broken) console.log(`failed: ${name}`);
console.log(`\ntests: ${passed} passed, ${Math.max(failed, broken.length && 1)} failed`);
process.exit(broken.length ? 1 : 0);
