export type Payload = Record<string, unknown>;

export interface EventMetadata {
  /** When the event was produced, in milliseconds since 1970. */
  eventCreatedAtMs?: number;
  /** Identifies the event. All retries have the same id. */
  clientMessageId?: string;
  userAgent?: string;
  remoteIp?: string;
  deviceInstallId?: string;
  client?: string;
  clientOs?: string;
  consent?: readonly string[];
  consent_provider?: string;
  consent_version?: string;
}

export interface PipelineEvent {
  /** The schema's name, a slash and its version: "ledgora_mobile_screen_view/1.1". */
  schemaId: string;
  payload: Payload;
  metadata?: EventMetadata;
  options?: {
    /** Whether the payload's keys are converted to snake case; true by default. */
    convertEventCase?: boolean;
    /** The same for the metadata of an event in a batch. */
    convertMetaDataCase?: boolean;
    keepalive?: boolean;
  };
}

export interface PipelineBatch {
  events: readonly PipelineEvent[];
  metadata?: EventMetadata;
  options?: { keepalive?: boolean };
}

export interface ProduceResult {
  status: number;
  message?: string;
}

export interface Producer {
  produce(event: PipelineEvent): Promise<unknown>;
  produceBatch(batch: PipelineBatch): Promise<unknown>;
}

export type Next = (sent: PipelineEvent | PipelineBatch) => Promise<unknown>;

/** One step before the event is sent. It can change the event, and call `next` any number of times. */
export interface Middleware {
  do(sent: PipelineEvent | PipelineBatch, next: Next): Promise<unknown>;
}

export function isCompositeVelotraxEvent(
  sent: PipelineEvent | PipelineBatch,
): sent is PipelineEvent {
  return 'schemaId' in sent && Boolean(sent.schemaId);
}
