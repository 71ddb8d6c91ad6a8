import { build } from 'esbuild';

/** A script for a page of its own, with all that it imports of the app, as `npm start` would build it. */
export async function bundle(entry) {
  const { outputFiles } = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    minify: true,
    jsx: 'automatic',
    logLevel: 'error',
    alias: { 'react-native': 'react-native-web' },
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.js', '.json'],
    loader: { '.js': 'jsx', '.png': 'dataurl' },
    define: {
      'process.env.NODE_ENV': '"production"',
      'process.env': JSON.stringify({
        EXPO_OS: 'web',
        EXPO_PUBLIC_BUILD_FLAVOUR: 'development',
        EXPO_PUBLIC_SERVICE_ENVIRONMENT: 'local',
      }),
      __DEV__: 'false',
      'globalThis.__DEV__': 'false',
      global: 'globalThis',
    },
  });
  return outputFiles[0].text;
}
