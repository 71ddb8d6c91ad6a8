import { useTextScaleSettings } from '@ledgora/design-kit';
import { Icon } from '#components/icons';

/** Hidden in large text, where it would be alone on a line below. */
export function RecipientChevron() {
  const { isAccessibleFontScale } = useTextScaleSettings();
  return isAccessibleFontScale ? null : (
    <Icon type="chevron-right" size="small" color="icon-secondary" />
  );
}
