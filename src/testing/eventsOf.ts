import type { Service } from '@ledgora/local-service';

/** What the event pipeline has received under a schema, such as "ledgora_mobile_ach_pull/2.0". */
export async function eventsOf(service: Service, schema: string): Promise<object[]> {
  const inbox = await service.fetch(new Request('http://events.ledgora.localhost/'));
  const events: { schema_id: string; payload: object }[] = await inbox.json();
  return events.filter(({ schema_id }) => schema_id === schema).map(({ payload }) => payload);
}
