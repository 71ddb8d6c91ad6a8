/** The key of an analytics payload that names its kind. */
export const AnalyticsEventPayloadTypeIdentifier = '@type';
/** The key under which a caller leaves notes for the handlers; they never see it in the payload. */
export const AnalyticsEventHandlerMetadataIdentifier = '@handlerMetadata';
export const AnalyticsEventTrackingType = {
  ScreenView: 'screenView',
  Interaction: 'interaction',
} as const;
