export { BaseButton, type BaseButtonProps } from './BaseButton';
export { type ButtonStateStyle, type ButtonStyle, useButtonStyle } from './buttonStyle';
