import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

test('a build takes over no setting of an earlier one', () => {
  // Metro keeps its cache there. That of the app's own build may be in use.
  const folder = mkdtempSync(path.join(tmpdir(), 'ledgora-build-'));
  const bundle = path.join(folder, 'settings.js');
  function build(flavour: string) {
    const cli = 'node_modules/expo/bin/cli export:embed --platform android --dev false';
    const entry = '--minify false --entry-file packages/platform/src/build/settings.ts';
    execFileSync(process.execPath, [...`${cli} ${entry} --bundle-output`.split(' '), bundle], {
      stdio: 'pipe',
      env: {
        ...process.env,
        NODE_ENV: 'production',
        CI: '1',
        EXPO_OFFLINE: '1',
        EXPO_NO_TELEMETRY: '1',
        TMPDIR: folder,
        TEMP: folder,
        EXPO_PUBLIC_BUILD_FLAVOUR: flavour,
      },
    });
    return readFileSync(bundle, 'utf8').match(/flavour: "(\w+)"/)?.[1];
  }
  expect(build('development')).toBe('development');
  expect(build('release')).toBe('release');
  rmSync(folder, { recursive: true });
});
