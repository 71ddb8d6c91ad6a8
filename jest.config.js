// Workers inherit these; tests run the same build as `npm start` does.
process.env.EXPO_PUBLIC_SERVICE_ENVIRONMENT = 'local';
process.env.EXPO_PUBLIC_BUILD_FLAVOUR = 'development';

const common = {
  resolver: './scripts/jest-resolver.cjs',
  testPathIgnorePatterns: ['/node_modules/', '/dist/', '/e2e/'],
  modulePathIgnorePatterns: ['<rootDir>/dist/', '<rootDir>/android/'],
  haste: { defaultPlatform: 'android', platforms: ['android', 'native'] },
};
const transform = { '\\.[cm]?[jt]sx?$': './scripts/jest-transform.cjs' };
const except = (...names) => [`/node_modules/(?!(${names.join('|')})/)`];
module.exports = {
  // What a test leaves open holds up nobody.
  forceExit: true,
  // A whole app starts in some tests, and a machine may be busy with other things.
  testTimeout: 180_000,
  // A worker keeps much of what it has read. With a new one now and then, a laptop of 8 GB is enough.
  // With a limit, Jest also takes workers for a single file or core; the reporter below can end nothing else.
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
        // It loads the testing library, which tidies up after each test only from here.
        './jest.setup.js',
        './scripts/jest-second-try.cjs',
      ],
    },
  ],
};
