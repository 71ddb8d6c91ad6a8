import {
  type Application,
  BugsnagLogHandler,
  ConsoleLogHandler,
  DebuggerLogHandler,
  debugStore,
  InternalLogger,
  InternalMeter,
  Observability,
  ObservabilityEnvironment,
  OpenTelemetry,
  OpenTelemetryMetricsHandler,
  OtlpEnvironmentType,
} from '@ledgora/observability';
import { clipboard, deviceInfo, locales } from '@ledgora/platform';
import { NotifiableErrorInterceptor } from '#core/reports';
import {
  APP_VERSION,
  BUILD_FLAVOUR,
  BUILD_IDENTIFIER,
  BUILD_NUMBER,
  BUNDLE_IDENTIFIER,
  OS_VERSION,
  userAgentForAPI,
} from '#core/settings';
import { MeterLoggingInterceptor } from './MeterLoggingInterceptor';

const openTelemetry = new OpenTelemetry();

/** Starts logging and metrics. Anything that was logged earlier is lost. */
export function initializeObservability() {
  const environment = ObservabilityEnvironment.Production;
  const application = describeApplication();

  openTelemetry
    .setup({
      metricsConfig: {
        serviceName: 'cofferly',
        environment: OtlpEnvironmentType.Production,
        exportInterval: 10,
        defaultAttributes: {
          os: 'android',
          version: deviceInfo.appVersion,
          os_version: deviceInfo.systemVersion,
        },
      },
    })
    .catch((error) => console.error(`Failed to setup OpenTelemetry client: ${error}`, error));

  debugStore.setClipboardWriter(clipboard.setText);
  Observability.bindLogger(
    new InternalLogger({
      environment,
      application,
      devOptions: { handlersDisabled: false, tags: [] },
      handlers: [
        new DebuggerLogHandler(),
        new ConsoleLogHandler({ environment }),
        new BugsnagLogHandler({
          application,
          interceptors: [NotifiableErrorInterceptor.Instance()],
        }),
      ],
    }),
  );
  Observability.bindMeter(
    new InternalMeter(
      {
        environment,
        application,
        devOptions: { handlersDisabled: false },
        handlers: [
          new OpenTelemetryMetricsHandler({
            openTelemetry,
            interceptors: [new MeterLoggingInterceptor()],
          }),
        ],
      },
      Observability.logger,
    ),
  );
  Observability.start();
}

const describeApplication = (): Application => ({
  name: deviceInfo.applicationName,
  version: deviceInfo.appVersion,
  useragent: userAgentForAPI(),
  os: 'android',
  osVersion: OS_VERSION,
  buildType: BUILD_FLAVOUR,
  buildVersion: APP_VERSION,
  buildNumber: Number.parseInt(BUILD_NUMBER, 10),
  buildIdentifier: BUILD_IDENTIFIER,
  bundleIdentifier: BUNDLE_IDENTIFIER,
  deviceManufacturer: deviceInfo.manufacturer,
  deviceModel: deviceInfo.model,
  deviceLocale: locales.get().find(Boolean) ?? '',
  jsCommitHash: 'N/A',
  nativeCommitHash: 'N/A',
  extras: {},
});
