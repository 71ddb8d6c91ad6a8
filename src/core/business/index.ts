export * from './business';
export {
  DestinationsProvider,
  useDestinations,
  useResetDestinations,
} from './DestinationsProvider';
export * from './idvRestriction';
export {
  type Answer,
  type BankBusinessId,
  type Business,
  type BusinessFeatureCode,
  type BusinessFeatures,
  type BusinessPublicUuid,
  businessFeatureCodes,
  type CoreFeatures,
  isSameWorkplace,
  learnState,
  type SelectedBusiness,
  useCurrentWorkplace,
  useOnOtherWorkplace,
  type Workplace,
} from './workplace';
