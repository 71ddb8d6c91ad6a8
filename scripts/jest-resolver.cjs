const { existsSync } = require('node:fs');
const path = require('node:path');
const worklets = require('react-native-worklets/jest/resolver');

// Every worker loads this file. At its end Node would release all memory first, which can take longer than the half
// second after which Jest ends the worker by force and reports a leak.
if (process.env.JEST_WORKER_ID) process.once('beforeExit', () => process.exit());

/**
 * Tests run on the same simulated phone as the browser: within packages/platform a file's `.web`
 * form is taken. Everything else resolves as on Android, and so does the stack, whose browser form
 * moves real elements.
 */
module.exports = (request, options) => {
  const folder = options.basedir.replaceAll(path.sep, '/');
  const isSimulated = folder.includes('/packages/platform/') && !folder.endsWith('/src/stack');
  if (request.startsWith('.') && isSimulated)
    for (const ending of ['.web.ts', '.web.tsx']) {
      const file = path.resolve(options.basedir, request) + ending;
      if (existsSync(file)) return file;
    }
  return worklets(request, options);
};
