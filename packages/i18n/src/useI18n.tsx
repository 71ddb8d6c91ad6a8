import {
  type ComponentType,
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';
import type { Strings } from './defineStrings';
import { I18n } from './I18n';
import type { ConnectionState, I18nManager, Registration } from './I18nManager';

/** The manager whose texts the components below it show. */
export const I18nContext = createContext<I18nManager | null>(null);
/** The tables that the nearest `ShareTranslations` shares. */
const I18nIdsContext = createContext<readonly string[]>([]);
const I18nParentContext = createContext<I18n | null>(null);

type Wrapper = ComponentType<PropsWithChildren>;

export function useI18nManagerContext(): I18nManager {
  const manager = useContext(I18nContext);
  if (!manager)
    throw new Error(
      'Missing i18n manager. Render an <I18nContext.Provider> with a manager above this component.',
    );
  return manager;
}

/**
 * The translator over a component's texts, and an element that shares them with the components
 * inside it. Without strings: the translator of the nearest component that shares its own.
 */
export function useI18n<Key extends string>(
  strings: Strings<Key>,
): [i18n: I18n<Key>, ShareTranslations: Wrapper];
export function useI18n(options?: Partial<Registration>): [i18n: I18n, ShareTranslations: Wrapper];
export function useI18n(options?: Partial<Registration>): [I18n, Wrapper] {
  const manager = useI18nManagerContext();
  const registers = Boolean(options?.fallback ?? options?.translations);
  const [registered] = useState(registers);
  if (registers !== registered)
    throw new Error(
      'You switched between providing registration options and not providing them, which is not supported.',
    );
  const inherited = useInheritedI18n(manager);
  const own = useOwnI18n(manager, options);
  return options ? own : inherited;
}

function useInheritedI18n({ details }: I18nManager): [I18n, Wrapper] {
  const parent = useContext(I18nParentContext);
  const empty = useMemo(() => new I18n([], details), [details]);
  return [parent ?? empty, IdentityComponent];
}

function IdentityComponent({ children }: PropsWithChildren) {
  return children;
}

function useOwnI18n(manager: I18nManager, options: Partial<Registration> = {}): [I18n, Wrapper] {
  const inheritedIds = useContext(I18nIdsContext);
  const [ids] = useState(() => (options.id ? [options.id, ...inheritedIds] : inheritedIds));
  const [connection, setConnection] = useState(() => connect(manager, ids, options));

  // The phone's language has changed: switches before this render, so that the old one isn't shown
  // again.
  let current = connection;
  if (connection.manager !== manager) {
    current = connect(manager, ids, options);
    setConnection(current);
  }

  useEffect(() => {
    const receive = (state: ConnectionState) => setConnection(translatorOf(manager, state));
    const end = manager.subscribe(ids, receive);
    // A table may have arrived after this component was drawn and before it listened.
    const state = manager.state(ids);
    setConnection((known) =>
      known.manager === manager && sameTables(known.state, state)
        ? known
        : translatorOf(manager, state),
    );
    return end;
  }, [manager, ids]);

  const [share] = useState(() => createShare(ids));
  share.i18n = current.i18n;
  return [current.i18n, share.ShareTranslations];
}

function connect(manager: I18nManager, ids: readonly string[], options: Partial<Registration>) {
  const { id, translations, fallback } = options;
  if (id && (translations || fallback)) manager.register({ id, translations, fallback });
  return translatorOf(manager, manager.state(ids));
}

function translatorOf(manager: I18nManager, state: ConnectionState) {
  const i18n = new I18n(state.translations, { ...manager.details, loading: state.loading });
  return { manager, state, i18n };
}

const sameTables = (a: ConnectionState, b: ConnectionState) =>
  a.loading === b.loading &&
  a.translations.length === b.translations.length &&
  a.translations.every((table, index) => table === b.translations[index]);

/** One element type for the whole life of its owner: another one would mount all children anew. */
function createShare(ids: readonly string[]) {
  const share: { i18n: I18n | null; ShareTranslations: Wrapper } = {
    i18n: null,
    ShareTranslations: ({ children }) => (
      <I18nIdsContext value={ids}>
        <I18nParentContext value={share.i18n}>{children}</I18nParentContext>
      </I18nIdsContext>
    ),
  };
  return share;
}
