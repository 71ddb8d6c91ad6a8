// Workers inherit these; tests run the same build as `npm start` does.
process.env.EXPO_PUBLIC_SERVICE_ENVIRONMENT = 'local';
process.env.EXPO_PUBLIC_BUILD_FLAVOUR = 'development';

const common = {
  resolver: './scripts/jest-resolver.cjs',
  testPathIgnorePatterns: ['/node_modules/', '/dist/', '/e2e/'],
  modulePathIgnorePatterns: ['<rootDir>/dist/', '<rootDir>/android/'],
  haste: { defaultPlatform: 'android', platforms: ['android', 'native'] },
  // Hides Node's own, which since Node 25 warns or even fails, because no file is given to it.
  globals: { localStorage: null },
};
const transform = { '\\.[cm]?[jt]sx?$': './scripts/jest-transform.cjs' };
const except = (...names) => [`/node_modules/(?!(${names.join('|')})/)`];
module.exports = {
  // Ends the process even when a test leaves a timer or connection open.
  forceExit: true,
  // Some tests start the whole app, and the machine may be busy.
  testTimeout: 180_000,
  // A worker's memory grows with each file that it runs. Replacing workers at this limit lets the
  // tests run on a laptop with 8 GB. It also makes Jest use workers for a single file or core,
  // which the reporter below depends on.
  workerIdleMemoryLimit: '500MB',
  reporters: ['default', './scripts/jest-standstill.cjs'],
  projects: [
    {
      ...common,
      displayName: 'logic',
      id: 'ledgora-logic',
      testMatch: ['**/*.test.ts'],
      testEnvironment: 'node',
      setupFilesAfterEnv: ['./scripts/jest-timers.cjs', './scripts/jest-second-try.cjs'],
      transform,
      transformIgnorePatterns: except('jose', '@noble', 'micro-rsa-dsa-dh', 'expo', '@bugsnag'),
    },
    {
      ...common,
      displayName: 'screens',
      id: 'ledgora-screens',
      testMatch: ['**/*.test.tsx'],
      preset: '@react-native/jest-preset',
      transform: {
        ...transform,
        '\\.(png|jpg|webp|ttf|woff2)$': '@react-native/jest-preset/jest/assetFileTransformer.js',
      },
      transformIgnorePatterns: except(
        'jose',
        '@noble',
        'micro-rsa-dsa-dh',
        '(@react-native|react-native|expo|@expo)[^/]*',
        '@react-navigation',
        '@legendapp',
      ),
      setupFiles: ['react-native-gesture-handler/jestSetup'],
      setupFilesAfterEnv: [
        './scripts/jest-timers.cjs',
        // It loads the testing library, which cleans up after each test only when loaded here.
        './jest.setup.js',
        './scripts/jest-second-try.cjs',
      ],
    },
  ],
};
