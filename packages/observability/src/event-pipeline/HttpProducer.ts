import { http, serviceHost, uuid } from '@ledgora/platform';
import {
  type EdgeResponse,
  VelotraxBatchProduceError,
  VelotraxInterceptedProduceError,
  VelotraxRequestError,
  VelotraxResponseReadError,
  VelotraxUnableToProduceError,
} from './errors';
import type {
  EventMetadata,
  PipelineBatch,
  PipelineEvent,
  ProduceResult,
  Producer,
} from './events';
import {
  convertAllEventsToUnderscoreCase,
  extractDomain,
  metadataForBody,
  toUnderscoreCase,
} from './wire';

const PRODUCE_ENDPOINT = '/v1/produce';
const PRODUCE_BATCH_ENDPOINT = '/unstable/produce_batch';
export const PRODUCTION_DOMAIN = `https://${serviceHost('events')}`;
export const DEVELOPMENT_DOMAIN = 'http://localhost:8082';

export interface HttpProducerOptions {
  /** The request continues when the page that sent it is closed. */
  keepalive?: boolean;
  /** Distinguishes the edge's own refusals from those of proxies on the way. */
  detectInterceptedErrorEnabled?: boolean;
}

/** Sends events to the edge of the pipeline, one per request. */
export class HttpProducer implements Producer {
  private readonly keepalive: boolean;
  private readonly detectInterceptedErrorEnabled: boolean;

  constructor(
    private readonly edgeDomain = DEVELOPMENT_DOMAIN,
    optionsOrKeepalive: HttpProducerOptions | boolean = {},
  ) {
    const options =
      typeof optionsOrKeepalive === 'boolean'
        ? { keepalive: optionsOrKeepalive }
        : optionsOrKeepalive;
    this.keepalive = options.keepalive ?? false;
    this.detectInterceptedErrorEnabled = options.detectInterceptedErrorEnabled ?? false;
  }

  static withEndpoint(url: string) {
    return new HttpProducer(extractDomain(url));
  }

  produceEndpoint() {
    return this.edgeDomain + PRODUCE_ENDPOINT;
  }

  produceBatchEndpoint() {
    return this.edgeDomain + PRODUCE_BATCH_ENDPOINT;
  }

  async produce(event: PipelineEvent): Promise<ProduceResult> {
    const { payload, options } = event;
    const response = await produceHttpEvent({
      endpoint: this.produceEndpoint(),
      event: { ...event, payload: toUnderscoreCase(payload, options?.convertEventCase) },
      keepalive: options?.keepalive ?? this.keepalive,
    }).catch((failure) => {
      throw new VelotraxRequestError(failure, [event.schemaId]);
    });
    return this.resultOf(response);
  }

  async produceBatch(batch: PipelineBatch): Promise<ProduceResult> {
    const { events, metadata = {}, options } = batch;
    const response = await post(
      this.produceBatchEndpoint(),
      {
        events: convertAllEventsToUnderscoreCase(batch),
        metadata: toUnderscoreCase(batch.metadata),
      },
      metadata,
      options?.keepalive ?? this.resolveKeepaliveFromEvents(events),
    ).catch((failure) => {
      throw new VelotraxRequestError(
        failure,
        events.map(({ schemaId }) => schemaId),
      );
    });
    if (response?.status === 207) throw new VelotraxBatchProduceError(await response.json());
    return this.resultOf(response);
  }

  resolveKeepaliveFromEvents(events: readonly PipelineEvent[]): boolean {
    return events.some(({ options }) => options?.keepalive === true) || this.keepalive;
  }

  private async resultOf(response: Response | undefined): Promise<ProduceResult> {
    if (!response) throw new VelotraxUnableToProduceError({ message: 'No response from edge' });
    const { status } = response;
    const message = await response.text().catch((error) => {
      throw new VelotraxResponseReadError(error, status);
    });
    if (status >= 200 && status < 300) return { status };

    const refusal: EdgeResponse = { status, message };
    const isFromEdge = Boolean(response.headers.get('x-request-id'));
    if (isFromEdge || !this.detectInterceptedErrorEnabled)
      throw new VelotraxUnableToProduceError(refusal);
    throw new VelotraxInterceptedProduceError(refusal);
  }
}

/** Sends one event whose payload already has the keys that the edge expects. */
export function produceHttpEvent({
  endpoint = PRODUCTION_DOMAIN + PRODUCE_ENDPOINT,
  event: { schemaId, payload, metadata },
  keepalive,
}: {
  endpoint?: string;
  event: PipelineEvent;
  keepalive?: boolean;
}): Promise<Response> {
  const body = {
    schema_id: schemaId,
    payload,
    ...(metadata && { metadata: metadataForBody(metadata) }),
  };
  return post(endpoint, body, metadata ?? {}, keepalive);
}

async function post(url: string, body: object, metadata: EventMetadata, keepalive?: boolean) {
  return http.fetch(url, {
    method: 'POST',
    headers: headersOf(metadata),
    body: JSON.stringify(body),
    keepalive,
    isAnalytics: true,
  });
}

function headersOf(metadata: EventMetadata): Record<string, string> {
  const now = Date.now();
  const headers: Record<string, string> = {
    'Content-Type': 'application/json; charset=utf-8',
    'X-Velotrax-Edge-Event-Created-At-Ms': String(metadata.eventCreatedAtMs ?? now),
    'X-Velotrax-Edge-Event-Sent-At-Ms': String(now),
    'X-Velotrax-Edge-Client-Message-Id': metadata.clientMessageId ?? uuid(),
  };
  const optional = {
    'User-Agent': metadata.userAgent,
    'X-Forwarded-For': metadata.remoteIp,
    'X-Velotrax-Edge-Device-Install-Id': metadata.deviceInstallId,
    'X-Velotrax-Edge-Client': metadata.client,
    'X-Velotrax-Edge-Client-OS': metadata.clientOs,
  };
  for (const [name, value] of Object.entries(optional)) if (value) headers[name] = value;
  return headers;
}
