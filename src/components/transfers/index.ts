export * from './moveMoneyTiming';
export { isBeforeAchSameDayCutoff, isBeforeWireSameDayCutoff } from './sameDayCutoffs';
export { moveMoneyTimingStrings } from './strings';
export * from './transferInput';
