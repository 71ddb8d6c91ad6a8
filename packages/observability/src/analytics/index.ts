export { createUserConsents } from './envelope';
export { InternalAnalytics } from './InternalAnalytics';
export { createGlobalId, createNewGlobalId } from './protoClient';
export { EventProcessingProtoAnalyticHandler, ProtoAnalyticHandler } from './protoHandlers';
