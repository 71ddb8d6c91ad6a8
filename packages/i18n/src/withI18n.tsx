import type { ComponentType } from 'react';
import type { I18n } from './I18n';
import type { Registration } from './I18nManager';
import { useI18n } from './useI18n';

/** Members that React reads from a component type and that belong to that type alone. */
const reserved = new Set([
  ...['$$typeof', 'childContextTypes', 'compare', 'contextType', 'contextTypes', 'defaultProps'],
  ...['displayName', 'getDerivedStateFromError', 'getDerivedStateFromProps', 'propTypes'],
  ...['render', 'type', 'arguments', 'caller', 'length', 'name', 'prototype'],
]);

/** For components that cannot use hooks: gives them the translator as `i18n`. */
export function withI18n(options?: Partial<Registration>) {
  return <Props extends { i18n: I18n }>(Wrapped: ComponentType<Props>) => {
    const WithI18n = (props: Omit<Props, 'i18n'>) => {
      const [i18n, ShareTranslations] = useI18n(options);
      return (
        <ShareTranslations>
          <Wrapped {...({ ...props, i18n } as Props)} />
        </ShareTranslations>
      );
    };
    WithI18n.displayName = `withI18n(${Wrapped.displayName || Wrapped.name || 'Component'})`;
    for (const [name, member] of Object.entries(Object.getOwnPropertyDescriptors(Wrapped)))
      if (!reserved.has(name)) Object.defineProperty(WithI18n, name, member);
    return WithI18n;
  };
}
