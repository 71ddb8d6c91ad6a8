export { HeaderButton, type HeaderButtonProps } from './HeaderButton';
export { Screen, type ScreenProps } from './Screen';
