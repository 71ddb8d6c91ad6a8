export { useSwitchSelectedBusiness } from './useSwitch';
