export { ConsentTrackingMiddleware, ConsentTrackingProvider } from './ConsentTrackingMiddleware';
export {
  VelotraxBatchProduceError,
  VelotraxRequestError,
  VelotraxRetriesExceededError,
  VelotraxUnableToProduceError,
} from './errors';
export type { Middleware, Next, PipelineBatch, PipelineEvent } from './events';
export { HttpProducer, produceHttpEvent } from './HttpProducer';
export { LogProducer } from './LogProducer';
export { RetryMiddleware } from './RetryMiddleware';
export { Velotrax } from './Velotrax';
