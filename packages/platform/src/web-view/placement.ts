import { uuid } from '../crypto/random';
import type { DeviceValue } from '../deviceValue';
import { createEvent } from '../event';
import { copyPage, type Picture } from './StillPage';
import type { WebViewCommands, WebViewProps } from './WebView';

/** A web view that lives longer than the screens that show it, and can be moved between them. */
export interface LiveWebView {
  readonly id: string;
  /** Resolves once the view has been created. */
  readonly commands: Promise<WebViewCommands>;
  /** Replaces the given props and keeps the others. Resolves once they have been applied. */
  change(props: WebViewProps): Promise<void>;
  close(): void;
}

interface Placed {
  id: string;
  props: WebViewProps;
  opacity: number;
  /** The container that shows it; undefined while it is parked. */
  tag?: number;
  commands: Promise<WebViewCommands>;
  onReady(commands: WebViewCommands | null): void;
}

interface Placement {
  views: readonly Placed[];
  /** Still copies of pages, by the tags of their containers. */
  pictures: Readonly<Record<number, Picture | undefined>>;
}

let placement: Placement = { views: [], pictures: {} };
const changed = createEvent<Placement>();
let drawn: (() => void)[] = [];

/** The current placement, for the components that draw it. */
export const placements: DeviceValue<Placement> = {
  get: () => placement,
  subscribe: changed.subscribe,
};

/** Called after each render: all changes so far are on the screen. */
export function tellDrawn() {
  const waiting = drawn;
  drawn = [];
  for (const resolve of waiting) resolve();
}

/** Resolves once the change is on the screen. */
function change(next: Partial<Placement>): Promise<void> {
  placement = { ...placement, ...next };
  const isDrawn = new Promise<void>((resolve) => drawn.push(resolve));
  changed.emit(placement);
  return isDrawn;
}

async function changeView(id: string, next: Partial<Placed>) {
  const { views } = placement;
  if (!views.some((view) => view.id === id)) throw new Error(`There is no web view ${id}.`);
  await change({ views: views.map((view) => (view.id === id ? { ...view, ...next } : view)) });
}

const containers = new Set<number>();

/** Registers a container. The returned function removes it. */
export function addContainer(tag: number): () => void {
  containers.add(tag);
  return () => {
    containers.delete(tag);
    // The picture will never load now, so `takeSnapshot` must not wait for it.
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
  /** Moves the view into the container with this tag. The view that was there is parked. */
  async transport(id: string, tag: number) {
    if (!containers.has(tag)) throw new Error(`There is no container ${tag}.`);
    const former = placement.views.find((view) => view.tag === tag && view.id !== id);
    if (former) void changeView(former.id, { tag: undefined });
    const from = placement.views.find((view) => view.id === id)?.tag;
    const picture = from !== undefined && from !== tag && placement.pictures[from];
    if (picture)
      void change({ pictures: { ...placement.pictures, [from]: { ...picture, isLeft: true } } });
    await changeView(id, { tag });
  },
  /** Removes the view from its screen and keeps it alive. */
  park: (id: string) => changeView(id, { tag: undefined }),
  setOpacity: (id: string, opacity: number) => changeView(id, { opacity }),
};

const viewIn = (tag: number) => placement.views.find((view) => view.tag === tag);

/** Moves live web views by the tags of their containers. */
export const MobileBridgeTransportableNativeModule = {
  async transport(from: number, to: number) {
    const view = viewIn(from);
    if (!view) throw new Error(`There is no web view in container ${from}.`);
    await VendrixWebViewNativeModule.transport(view.id, to);
  },
  /** Covers the container with a still copy of its page, which stays when the view is moved away. */
  async takeSnapshot(tag: number) {
    const commands = await viewIn(tag)?.commands;
    const html = commands && (await copyPage(commands));
    // If the screen has closed meanwhile, the picture would never load.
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
