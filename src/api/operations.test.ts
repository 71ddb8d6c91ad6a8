/*
 * Checks that the query documents are complete and that names in them and in the schema's enums
 * aren't respelled.
 */
import { getOperationName } from '@apollo/client/utilities';
import { UnenrollTrustedDeviceDocument } from '#api/banking/device';
import { GetTransactionV3Document } from '#api/banking/transactions';
import { FeatureCode } from '#core/schema';

test('a document carries every fragment that it spreads, each once', () => {
  const names = GetTransactionV3Document.definitions.map(
    (definition) => 'name' in definition && definition.name?.value,
  );
  // The operation comes first, then its fragments; a fragment included twice would show up here as
  // a repeated name.
  expect(names).toEqual(['GetTransactionV3', 'transactionV3', 'checkDepositMetadataDetails']);
});

test('operations and enum values keep the spelling of the documents and the schema', () => {
  expect(getOperationName(UnenrollTrustedDeviceDocument)).toBe('unenrollTrustedDevice');
  expect(FeatureCode.Feature_46083).toBe('FEATURE_46083');
});
