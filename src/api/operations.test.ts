import { getOperationName } from '@apollo/client/utilities';
import { UnenrollTrustedDeviceDocument } from '#api/banking/device';
import { GetTransactionV3Document } from '#api/banking/transactions';
import { FeatureCode } from '#core/schema';

test('a document carries every fragment that it spreads, each once', () => {
  const names = GetTransactionV3Document.definitions.map(
    (definition) => 'name' in definition && definition.name?.value,
  );
  expect(names).toEqual(['GetTransactionV3', 'transactionV3', 'checkDepositMetadataDetails']);
});

test('names reach the servers as the schema and the documents spell them', () => {
  expect(getOperationName(UnenrollTrustedDeviceDocument)).toBe('unenrollTrustedDevice');
  expect(FeatureCode.Feature_46083).toBe('FEATURE_46083');
});
