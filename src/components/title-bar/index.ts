export { TitleBar, type TitleBarAction, type TitleBarProps } from './TitleBar';
