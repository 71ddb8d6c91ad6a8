/** The global object of a JavaScript engine. */
type Runtime = any;
type Make = (runtime: Runtime) => any;

/** A value on its way to the other runtime, which makes a copy of its own. */
export class Serialized {
  readonly __serializableRef = true;
  constructor(readonly to: Make) {}
}

const same = (value: unknown = null) => new Serialized(() => value);

const list = (items: (Serialized | undefined)[]): Make => {
  const sent = [...items];
  return (runtime) => runtime.Array.from(sent, (item: Serialized | undefined) => item?.to(runtime));
};

const fields = (source: Record<string, Serialized>): Make => {
  const sent = Object.entries(source);
  return (runtime) => {
    const made = new runtime.Object();
    for (const [name, value] of sent) made[name] = value.to(runtime);
    return made;
  };
};

/**
 * Plays the native half of react-native-worklets. Animations run in a second runtime, which shares no object with the
 * app's: a worklet gets there as its source text, with copies of what it uses.
 */
export function createWorklets(
  app: Runtime,
  ui: Runtime,
  soon: (run: () => void) => void,
  play: (name: string, functions: object) => any,
) {
  /** A value that the second runtime makes once and then keeps. */
  const kept = (make: Make, isKept = true) => {
    let value: any;
    return new Serialized((runtime) =>
      runtime === ui && isKept ? (value ??= make(ui)) : make(runtime),
    );
  };
  const unpacked = (source: Record<string, Serialized>, kind: string) => {
    const make = fields(source);
    return kept((runtime) => runtime.__valueUnpacker(make(runtime), kind));
  };

  const functionsFor = (runtime: Runtime) =>
    play('WorkletsModule', {
      loadUnpackers(...scripts: string[]) {
        // Each comes with its place and its source map.
        for (let i = 0; i < scripts.length; i += 3)
          ui.eval(`(${scripts[i]})`).call({ __closure: {} });
      },
      createSerializableBoolean: same,
      createSerializableNull: same,
      createSerializableNumber: same,
      createSerializableString: same,
      createSerializableUndefined: () => new Serialized(() => undefined),
      createSerializableRegExp: (source: string, flags: string) =>
        new Serialized((to) => new to.RegExp(source, flags)),
      createSerializableSet(items: Serialized[]) {
        const make = list(items);
        return new Serialized((to) => new to.Set(make(to)));
      },
      createSerializableArray: (items: Serialized[], isKept: boolean) => kept(list(items), isKept),
      createSerializableObject: (source: Record<string, Serialized>, isKept: boolean) =>
        kept(fields(source), isKept),
      createSerializableInitializer: (source: Record<string, Serialized>) =>
        unpacked(source, 'Handle'),
      createSerializableWorklet: (source: Record<string, Serialized>) =>
        unpacked(source, 'Worklet'),
      /** The other runtime can't call a function that is no worklet, but can send it back. */
      createSerializableNonWorkletFunction(own: () => unknown) {
        const to: Make = (there) =>
          there === runtime ? own : Object.assign(there.__remoteFunctionUnpacker(own.name), { to });
        return new Serialized(to);
      },
      /** A value that lives in the second runtime, and that the app asks for there. */
      createShareable(id: number, initial: Serialized, _: boolean, ...decorate: Serialized[]) {
        const host = kept(() => ui.__shareableHostUnpacker(initial.to(ui), decorate[0]?.to(ui)));
        const to: Make = (there) =>
          there === ui
            ? host.to(ui)
            : there.__shareableGuestUnpacker(id, new Serialized(to), decorate[1]?.to(there));
        return new Serialized(to);
      },
      scheduleOnRN: (run: Serialized, given?: Serialized) =>
        soon(() => run.to(app)(...(given?.to(app) ?? []))),
      scheduleOnUI: (worklets: Serialized) =>
        soon(() => {
          for (const run of worklets.to(ui)) run();
          ui.__callMicrotasks();
        }),
      runOnUISync: (worklet: Serialized) => worklet.to(ui)()?.to(app),
      runOnRuntimeSyncWithId: (_id: number, worklet: Serialized) => worklet.to(ui)()?.to(runtime),
      getUIRuntimeHolder: () => ({}),
      getUISchedulerHolder: () => ({}),
      setDynamicFeatureFlag() {},
    });

  const uiFunctions = functionsFor(ui);
  for (const type of ['Array', 'Boolean', 'Null', 'Number', 'String', 'Undefined'])
    ui[`_createSerializable${type}`] = uiFunctions[`createSerializable${type}`];
  Object.assign(ui, {
    global: ui,
    performance: { now: app.nativePerformanceNow },
    __RUNTIME_KIND: 2,
    __RUNTIME_NAME: 'UI',
    __DEV__: false,
    _WORKLET: true,
    __workletsModuleProxy: uiFunctions,
    __nativeRequestAnimationFrame: app.requestAnimationFrame,
    // For react-native-reanimated
    _getAnimationTimestamp: app.nativePerformanceNow,
    _maybeFlushUIUpdatesQueue() {},
    _updateProps() {},
  });
  return functionsFor(app);
}
