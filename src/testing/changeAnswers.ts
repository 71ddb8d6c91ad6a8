import type { Service } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';

/** Changes the bank's answers to an operation, from now on. */
export function changeAnswers(service: Service, operation: string, change: (body: any) => void) {
  deviceSimulator.network.connect(async (request) => {
    const answer = await service.fetch(request);
    if (new URL(request.url).searchParams.get('operation') !== operation) return answer;
    const body = await answer.json();
    change(body);
    return Response.json(body);
  });
}
