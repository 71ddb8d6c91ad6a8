import { useI18n } from '@ledgora/i18n';
import type { ComponentType } from 'react';
import { spinnerStrings } from './strings';

/**
 * Gives a spinner the label "Loading" for screen readers, unless the caller passes one. The texts
 * are only looked up when needed, because toasts are drawn outside the provider of the texts.
 */
export function withLoadingLabel<Props extends { accessibilityLabel?: string }>(
  Spinner: ComponentType<Props>,
) {
  function Unnamed(props: Props) {
    const [i18n] = useI18n(spinnerStrings);
    return <Spinner {...props} accessibilityLabel={i18n.translate('loading')} />;
  }
  return (props: Props) =>
    props.accessibilityLabel === undefined ? <Unnamed {...props} /> : <Spinner {...props} />;
}
