import { uuid } from '../crypto/random';
import type { DeviceValue } from '../deviceValue';
import { copyPage, type Picture } from './StillPage';
import type { WebViewCommands, WebViewProps } from './WebView';

/** A web view that is no screen's own: it goes on while screens come and go, and shows in one of them. */
export interface LiveWebView {
  readonly id: string;
  /** Ready as soon as the view stands. */
  readonly commands: Promise<WebViewCommands>;
  /** Takes other handlers or settings; what isn't named stays. Resolves once they hold. */
  change(props: WebViewProps): Promise<void>;
  close(): void;
}

interface Placed {
  id: string;
  props: WebViewProps;
  opacity: number;
  /** The container that it shows in; none while it is parked. */
  tag?: number;
  commands: Promise<WebViewCommands>;
  onReady(commands: WebViewCommands | null): void;
}

interface Placement {
  views: readonly Placed[];
  /** The pictures, by the containers that they lie in. */
  pictures: Readonly<Record<number, Picture | undefined>>;
}

let placement: Placement = { views: [], pictures: {} };
const listeners = new Set<(value: Placement) => void>();
let drawn: (() => void)[] = [];

/** Where everything stands now, for the components that draw it. */
export const placements: DeviceValue<Placement> = {
  get: () => placement,
  subscribe(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

/** All that was asked for has been drawn. */
export function tellDrawn() {
  const waiting = drawn;
  drawn = [];
  for (const resolve of waiting) resolve();
}

/** Resolves once the change is on the screen. */
function change(next: Partial<Placement>): Promise<void> {
  placement = { ...placement, ...next };
  const isDrawn = new Promise<void>((resolve) => drawn.push(resolve));
  for (const listener of [...listeners]) listener(placement);
  return isDrawn;
}

async function changeView(id: string, next: Partial<Placed>) {
  const { views } = placement;
  if (!views.some((view) => view.id === id)) throw new Error(`There is no web view ${id}.`);
  await change({ views: views.map((view) => (view.id === id ? { ...view, ...next } : view)) });
}

const containers = new Set<number>();

/** Makes a container known for as long as it is there. */
export function addContainer(tag: number): () => void {
  containers.add(tag);
  return () => {
    containers.delete(tag);
    // Nobody will see it any more, so nobody need wait for it.
    placement.pictures[tag]?.onShown();
    void change({
      views: placement.views.map((view) => (view.tag === tag ? { ...view, tag: undefined } : view)),
      pictures: { ...placement.pictures, [tag]: undefined },
    });
  };
}

export function openWebView(props: WebViewProps = {}): LiveWebView {
  const id = uuid();
  let onReady = (_commands: WebViewCommands | null) => {};
  const commands = new Promise<WebViewCommands>((resolve) => {
    onReady = (ready) => ready && resolve(ready);
  });
  const view: Placed = { id, props, opacity: 1, commands, onReady };
  void change({ views: [...placement.views, view] });
  return {
    id,
    commands,
    async change(next) {
      const known = placement.views.find((one) => one.id === id);
      if (known) await changeView(id, { props: { ...known.props, ...next } });
    },
    close: () => void change({ views: placement.views.filter((one) => one.id !== id) }),
  };
}

export const destroyAllWebViews = () => void change({ views: [] });

/** Moves live web views by their ids. */
export const VendrixWebViewNativeModule = {
  /** Into the container with this tag. What was there before is parked. */
  async transport(id: string, tag: number) {
    if (!containers.has(tag)) throw new Error(`There is no container ${tag}.`);
    const former = placement.views.find((view) => view.tag === tag && view.id !== id);
    if (former) void changeView(former.id, { tag: undefined });
    await changeView(id, { tag });
  },
  /** Takes the view out of every screen and keeps it alive. */
  park: (id: string) => changeView(id, { tag: undefined }),
  setOpacity: (id: string, opacity: number) => changeView(id, { opacity }),
};

const viewIn = (tag: number) => placement.views.find((view) => view.tag === tag);

/** Moves live web views by the containers that they show in. */
export const MobileBridgeTransportableNativeModule = {
  async transport(from: number, to: number) {
    const view = viewIn(from);
    if (!view) throw new Error(`There is no web view in container ${from}.`);
    await VendrixWebViewNativeModule.transport(view.id, to);
  },
  /** Lets the container go on looking as it does now, whatever becomes of its view. */
  async takeSnapshot(tag: number) {
    const commands = await viewIn(tag)?.commands;
    const html = commands && (await copyPage(commands));
    // Its screen may have gone meanwhile, and nothing would ever show the picture.
    if (!html || !containers.has(tag) || placement.pictures[tag]?.html === html) return;
    await new Promise<void>((onShown) => {
      void change({ pictures: { ...placement.pictures, [tag]: { html, onShown } } });
    });
  },
  async removeSnapshot(tag: number) {
    if (placement.pictures[tag])
      await change({ pictures: { ...placement.pictures, [tag]: undefined } });
  },
};
