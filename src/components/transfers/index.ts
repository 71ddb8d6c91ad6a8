export * from './amountInput';
export * from './moveMoneySuccess';
export * from './moveMoneyTiming';
export { isBeforeAchSameDayCutoff, isBeforeWireSameDayCutoff } from './sameDayCutoffs';
export { moveMoneyTimingStrings } from './strings';
export * from './transferInput';
export * from './transferLimits';
export { useAmountText } from './useAmountText';
export { useWholeHours } from './useWholeHours';
