import { Box, Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Icon } from '#components/icons';
import { useLinking } from '#components/links';
import { ListItem, ListProvider } from '#components/list';
import { SheetScreen, SheetScroll } from '#components/screen';
import { useOwnScreen } from '#core/navigation';
import { BUILD_IDENTIFIER, OPEN_SOURCE_ATTRIBUTION_URL } from '#core/settings';
import { settingsInfoStrings } from './strings';
import { useFundaraAgreementUrl } from './useFundaraAgreementUrl';

/** Lists the agreements, the licences of the libraries, and the app's version. */
export function SettingsInfoScreen() {
  const [i18n] = useI18n(settingsInfoStrings);
  const { openURL } = useLinking();
  const fundaraAgreementUrl = useFundaraAgreementUrl();

  return (
    <SheetScreen
      title={i18n.translate('SettingsInfo.title')}
      closeAccessibilityLabel={i18n.translate('SettingsInfo.close')}
      trackingName="SettingsInfoSheetDismiss"
    >
      <SheetScroll>
        <Box>
          <ListProvider>
            <TermsRow document="termsOfService" page="AdminWebViewLedgoraTerms" />
            <TermsRow document="accountAgreement" page="AdminWebViewAccountAgreement" />
            {fundaraAgreementUrl && (
              <DocumentRow
                document="fundaraAccountAgreement"
                isExternal
                onPress={() => openURL({ url: fundaraAgreementUrl, reportErrors: true })}
              />
            )}
            <TermsRow document="cardAgreement" page="AdminWebViewCardAgreement" />
            <TermsRow document="earningsRateTerms" page="AdminWebViewEarningsRateTerms" />
            <DocumentRow
              document="openSourceAttribution"
              isExternal
              onPress={() => openURL(OPEN_SOURCE_ATTRIBUTION_URL)}
            />
          </ListProvider>
        </Box>
        <Text variant="body-xs" color="text-secondary" textAlign="center">
          {i18n.translate('SettingsInfo.version', { buildIdentifier: BUILD_IDENTIFIER })}
        </Text>
      </SheetScroll>
    </SheetScreen>
  );
}

type Document =
  | 'termsOfService'
  | 'accountAgreement'
  | 'fundaraAccountAgreement'
  | 'cardAgreement'
  | 'earningsRateTerms'
  | 'openSourceAttribution';

interface DocumentRowProps {
  document: Document;
  /** Opens outside the app. */
  isExternal?: boolean;
  onPress: () => void;
}

function DocumentRow({ document, isExternal = false, onPress }: DocumentRowProps) {
  const [i18n] = useI18n(settingsInfoStrings);
  const label = i18n.translate(`SettingsInfo.${document}`);
  return (
    <ListItem
      accessibilityLabel={label}
      trackingContext={{ trackingName: 'SettingsInfoRow', componentValue: document }}
      onPress={onPress}
    >
      <ListItem.Content>
        <ListItem.Title title={label} />
      </ListItem.Content>
      <ListItem.Trailing>
        <Icon type={isExternal ? 'arrow-up-right' : 'chevron-right'} color="icon-disabled" />
      </ListItem.Trailing>
    </ListItem>
  );
}

interface TermsRowProps {
  document: Document;
  page:
    | 'AdminWebViewLedgoraTerms'
    | 'AdminWebViewAccountAgreement'
    | 'AdminWebViewCardAgreement'
    | 'AdminWebViewEarningsRateTerms';
}

/** Opens a page of the app in place of the sheet. */
function TermsRow({ document, page }: TermsRowProps) {
  const [i18n] = useI18n(settingsInfoStrings);
  const { replaceBy } = useOwnScreen();
  const defaultHeaderTitle = i18n.translate(`SettingsInfo.${document}`);
  return (
    <DocumentRow document={document} onPress={() => replaceBy(page, { defaultHeaderTitle })} />
  );
}
