const { existsSync } = require('node:fs');
const path = require('node:path');
const worklets = require('react-native-worklets/jest/resolver');

/**
 * Tests run on the same simulated phone as the browser: within packages/platform a file's `.web`
 * form is taken. Everything else resolves as on Android.
 */
module.exports = (request, options) => {
  if (request.startsWith('.') && options.basedir.includes('/packages/platform/'))
    for (const ending of ['.web.ts', '.web.tsx']) {
      const file = path.resolve(options.basedir, request) + ending;
      if (existsSync(file)) return file;
    }
  return worklets(request, options);
};
