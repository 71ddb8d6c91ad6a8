import { useTextScaleSettings } from '@ledgora/design-kit';
import { Icon } from '#components/icons';

/** Where texts are large, it would stand alone below them. */
export function RecipientChevron() {
  const { isAccessibleFontScale } = useTextScaleSettings();
  return isAccessibleFontScale ? null : (
    <Icon type="chevron-right" size="small" color="icon-secondary" />
  );
}
