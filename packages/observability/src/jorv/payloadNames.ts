/** The key of an analytics payload that contains its type. */
export const AnalyticsEventPayloadTypeIdentifier = '@type';
/** The key for metadata that only the handlers receive. It is removed from the payload. */
export const AnalyticsEventHandlerMetadataIdentifier = '@handlerMetadata';
export const AnalyticsEventTrackingType = {
  ScreenView: 'screenView',
  Interaction: 'interaction',
} as const;
