import path from 'node:path';

/** Returns one of our scripts for browsers, bundled at the first request. */
export function browserScript(source: string): () => Promise<string> {
  let script: Promise<string> | undefined;
  return () => (script ??= bundle(path.join(__dirname, source)));
}

async function bundle(source: string) {
  const { build } = await import('esbuild');
  const { outputFiles } = await build({
    entryPoints: [source],
    bundle: true,
    minify: true,
    write: false,
  });
  return outputFiles[0]?.text ?? '';
}
