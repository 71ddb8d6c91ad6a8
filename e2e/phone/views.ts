/** A native view as React Native's renderer describes it. */
class View {
  constructor(
    readonly tag: number,
    readonly type: string,
    readonly props: Record<string, any>,
    /** By which the renderer knows the component that an event is for. */
    readonly component: object,
    readonly children: View[] = [],
  ) {}

  /**
   * Copies the list of children unless given one, so appending to the clone leaves the original
   * alone. The child views themselves are shared, and tag and component stay the same.
   */
  with(props: object, children = [...this.children]) {
    return new View(this.tag, this.type, { ...this.props, ...props }, this.component, children);
  }

  get text(): string {
    // Nested texts are joined in order: "Pay " and "now" give "Pay now".
    return this.props.text ?? this.children.map(({ text }) => text).join('');
  }

  /** What the user reads or hears. */
  get names(): string[] {
    // A text with a label has both names, so it can be found by either.
    return [this.props.accessibilityLabel, this.type === 'RCTText' && this.text].filter(Boolean);
  }

  get all(): View[] {
    return [this, ...this.children.flatMap(({ all }) => all)];
  }

  /** Those that the user sees. Of screens that lie on each other it is only the upper one. */
  get visible(): View[] {
    const { display, activityState, importantForAccessibility: importance } = this.props;
    // A view without `activityState` passes, as comparing undefined with 2 gives false. A hidden
    // view takes everything inside it along.
    if (display === 'none' || activityState < 2 || importance === 'no-hide-descendants') return [];
    const shown = this.type === 'RNSScreenStack' ? this.children.slice(-1) : this.children;
    return [this, ...shown.flatMap(({ visible }) => visible)];
  }
}

export const screen = { x: 0, y: 0, width: 360, height: 740 };

/** Keeps the views that React Native's renderer makes, and sends it what a finger does to them. */
export function createViews(soon: (run: () => void) => void) {
  let root: View | undefined;
  let send: (component: object, event: string, payload: object) => void;
  const laidOut = new Set<number>();

  const renderer = {
    createNode: (tag: number, type: string, _root: number, props: object, component: object) =>
      new View(tag, type, { ...props }, component),
    cloneNode: (view: View) => view.with({}),
    cloneNodeWithNewChildren: (view: View) => view.with({}, []),
    cloneNodeWithNewProps: (view: View, props: object) => view.with(props),
    cloneNodeWithNewChildrenAndProps: (view: View, props: object) => view.with(props, []),
    createChildSet: () => [],
    appendChild: (view: View, child: View) => view.children.push(child),
    appendChildToSet: (set: View[], child: View) => set.push(child),
    // Layout is told once per tag, so clones of a view don't get the event again. It is sent by
    // `soon`, after the renderer has finished this commit. An empty set leaves no root, and
    // nothing can be found then.
    completeRoot(_root: number, [shown]: View[]) {
      root = shown;
      for (const { tag, props, component } of root?.all ?? []) {
        if (!props.onLayout || laidOut.has(tag)) continue;
        laidOut.add(tag);
        soon(() => send(component, 'topLayout', { layout: screen }));
      }
    },
    registerEventHandler: (handler: typeof send) => (send = handler),
    dispatchCommand() {},
    setIsJSResponder() {},
  };

  // Parents come before their children in `visible`, so the last match is the innermost, or the
  // one drawn later among siblings.
  const find = (name: string | RegExp) =>
    root?.visible.findLast(({ names }) =>
      names.some((it) => (typeof name === 'string' ? it === name : name.test(it))),
    );

  return {
    renderer,
    find,
    // Gives an empty list before the first commit, so `see` can still word its error.
    names: () => [...new Set(root?.visible.flatMap(({ names }) => names))],
    press(name: string | RegExp, timestamp: number) {
      // Looks again because the page may have changed since `see`, while `Phone` waited.
      const view = find(name);
      if (!view) throw new Error(`${name} has gone`);
      const finger = { identifier: 0, pageX: 0, pageY: 0, timestamp };
      const touch = { ...finger, changedTouches: [finger] };
      // While the finger is down it is listed in `touches`; at the end that list is empty and only
      // `changedTouches` still names it.
      send(view.component, 'topTouchStart', { ...touch, touches: [finger] });
      send(view.component, 'topTouchEnd', { ...touch, touches: [] });
    },
  };
}
