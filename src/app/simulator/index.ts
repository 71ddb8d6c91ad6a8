export { showInPhoneFrame } from './phoneFrame';
export { Simulator } from './Simulator';
