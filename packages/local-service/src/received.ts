import type { Service } from './service';

/** `waitFor` for tests without a screen. */
export async function until(isSo: () => unknown): Promise<void> {
  const end = performance.now() + 30_000;
  while (!(await isSo())) {
    if (performance.now() > end) throw new Error(`It never came to this: ${isSo}`);
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
}

/** Waits until a host such as "events" has received so many items, and returns them. */
export async function received(service: Service, host: string, count: number): Promise<any[]> {
  let items: any[] = [];
  await until(async () => {
    const inbox = await service.fetch(new Request(`http://${host}.ledgora.localhost/`));
    items = await inbox.json();
    return items.length >= count;
  });
  return items;
}
