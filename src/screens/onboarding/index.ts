export { OnboardingFlowLauncher } from './OnboardingFlowLauncher';
