// What one log call costs with the app's three handlers: node scripts/bench/log.mjs
import { loadLibrary, measure } from './library.mjs';

const library = await loadLibrary('@ledgora/observability');
const { NoOpLoggerService, ObservabilityEnvironment } = library;
const { application } = NoOpLoggerService.Instance().startOptions;
const environment = ObservabilityEnvironment.Production;
const logger = new library.InternalLogger({
  environment,
  application,
  devOptions: { handlersDisabled: false, tags: [] },
  handlers: [
    new library.DebuggerLogHandler(),
    new library.ConsoleLogHandler({ environment }),
    new library.BugsnagLogHandler({ application }),
  ],
});

const line = { tags: ['Cards', 'lock'], message: 'Card locked', metadata: { cardId: '42' } };
for (const level of ['debug', 'info', 'warn']) await measure(level, () => logger[level](line));
