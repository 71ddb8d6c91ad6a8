import { useI18n } from '@ledgora/i18n';
import type { ComponentType } from 'react';
import { spinnerStrings } from './strings';

/**
 * Lets a spinner say that something is loading, unless it is told what. Only then does it need the
 * app's texts: a toast lies above them.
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
