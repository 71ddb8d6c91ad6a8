import { useI18n } from '@ledgora/i18n';
import { optionStrings } from './strings';

/** A row's label for screen readers. For a group it says what a press on the checkbox does. */
export function useDynamicAccessibilityLabel(
  label: string,
  isWholeGroupSelected: boolean,
  isGroup: boolean,
  accessibilityLabel?: string,
): string {
  const [i18n] = useI18n(optionStrings);
  if (accessibilityLabel) return accessibilityLabel;
  if (!isGroup) return label;
  return isWholeGroupSelected
    ? i18n.translate('Aurelin.Option.deselectAllAccessibilityLabel', { label })
    : i18n.translate('Aurelin.Option.selectAllAccessibilityLabel', { label });
}
