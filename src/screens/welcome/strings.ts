import { defineStrings } from '@ledgora/i18n';

export const welcomeStrings = defineStrings('WelcomeScreen_1fgd2i9', {
  WelcomeScreen: {
    getStarted: 'Get started',
    logIn: 'Log in',
    logInWithVendrix: 'Log in with Vendrix',
    moreInfo: 'Get started with Vendrix',
    signup: 'Get started',
    welcomeToLedgora: 'Welcome to Vendrix Ledgora',
    onboarding: 'Onboard',
    welcomeMessage: 'Take your money wherever business takes you',
    bankOnYourAmbition: 'Bank on your ambition',
    loginWithVendrix: 'Log in with Vendrix',
  },
});
