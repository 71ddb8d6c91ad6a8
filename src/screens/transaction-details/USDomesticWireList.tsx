import { useI18n } from '@ledgora/i18n';
import { CompactList } from '#components/compact-list';
import { usDomesticWireListStrings } from './strings';

export function USDomesticWireList({ description }: { description: string | null }) {
  const [i18n] = useI18n(usDomesticWireListStrings);
  const rows = [{ label: i18n.translate('method'), value: i18n.translate('domesticWireMethod') }];
  if (description) rows.push({ label: i18n.translate('reference'), value: description });
  return <CompactList rows={rows} />;
}
