import { type TelemetryAttributes, telemetry } from '@ledgora/platform';
import type { Application, LogHandlerEvent, MeterEvent, TracerEvent } from '../core/events';
import type { UpdateGlobalsValues } from '../core/InMemoryUpdateGlobals';
import { trimStacktrace } from '../core/logLine';

const standardAttributes = ({ application, source }: MeterEvent) => ({
  os: application.os,
  os_version: application.osVersion,
  version: application.version,
  build_identifier: application.buildIdentifier,
  source,
});

export function buildOpenTelemetryMetricsAttributes(event: MeterEvent): TelemetryAttributes {
  return {
    ...standardAttributes(event),
    ...telemetry.convertToAttributes(event.attributes ?? {}),
  };
}

/** Gauges only accept texts. */
export function buildOpenTelemetryMetricsStringAttributes(event: MeterEvent): TelemetryAttributes {
  return {
    ...standardAttributes(event),
    ...telemetry.convertToStringAttributes(event.attributes ?? {}),
  };
}

export function buildOpenTelemetryLogAttributes(event: LogHandlerEvent): TelemetryAttributes {
  const { tags, source, application, metadata, error } = event;
  return {
    tags,
    source,
    version: application.version,
    os: application.os,
    appName: application.name,
    ...telemetry.convertToAttributes(metadata ?? {}),
    ...(error && { errorMessage: error.message }),
    ...(error?.stack && { errorStack: trimStacktrace(error.stack) }),
  };
}

export function buildOpenTelemetryTracerAttributes(event: TracerEvent): TelemetryAttributes {
  const { application, source, attributes } = event;
  return {
    os: application.os,
    version: application.version,
    source,
    ...telemetry.convertToAttributes(attributes ?? {}),
  };
}

export function orientationOf({ width, height }: { width: number; height: number }) {
  return width > height ? 'landscape' : 'portrait';
}

/** The app's context, which is added when a span ends. */
export function convertGlobalsToOpenTelemetryAttributes(
  application: Application,
  { userType, ids, tokens, currentScreen, screenDimensions }: UpdateGlobalsValues,
): TelemetryAttributes {
  const attributes: TelemetryAttributes = {
    build_version: application.version,
    build_number: String(application.buildNumber),
    build_type: application.buildType,
    build_identifier: application.buildIdentifier,
    device_locale: application.deviceLocale,
    user_type: userType,
    device_manufacturer: application.deviceManufacturer || undefined,
    device_model: application.deviceModel || undefined,
  };
  for (const [type, id] of Object.entries(ids)) if (id) attributes[`${type}_id`] = String(id);
  if (currentScreen) {
    attributes.screen_name = currentScreen.name;
    attributes.screen_token = currentScreen.token;
    attributes.screen_params = currentScreen.params;
  }
  if (screenDimensions) {
    attributes.screen_width = String(screenDimensions.width);
    attributes.screen_height = String(screenDimensions.height);
    attributes.screen_orientation = orientationOf(screenDimensions);
  }
  for (const [type, token] of Object.entries(tokens))
    if (token) attributes[`${type}_token`] = token;
  return telemetry.convertToAttributes(attributes);
}
