import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { SheetScreen, SheetScroll } from '#components/screen';
import { businessLocationStrings } from './strings';

/** Explains why the business must be in this country. */
export function BusinessLocationSheetScreen() {
  const [i18n] = useI18n(businessLocationStrings);
  return (
    <SheetScreen
      title={i18n.translate('title')}
      closeAccessibilityLabel={i18n.translate('close')}
      trackingName="BusinessLocationSheetDismiss"
    >
      <SheetScroll>
        <Box paddingVertical="400">
          <Text variant="body+">{i18n.translate('description')}</Text>
        </Box>
      </SheetScroll>
    </SheetScreen>
  );
}
