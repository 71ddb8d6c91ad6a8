import { defineStrings } from '@ledgora/i18n';

export const legalEntitySelectorStrings = defineStrings('LegalEntitySelectorScreen_1540ttx', {
  title: 'Use an existing business?',
  startNewBusiness: 'Start with a new business',
});

export const businessTypeSelectorStrings = defineStrings('BusinessTypeSelectorStep_1quycs5', {
  title: 'Tell us about your business',
  businessLocation: {
    label: 'Location:',
    unitedStates: 'United States',
    accessibilityLabel: 'Business location: United States',
  },
  soleProprietor: {
    title: 'Just me',
    description: 'I’m a freelancer or sole proprietor',
  },
  registeredBusiness: {
    title: 'Registered business',
    description: 'An LLC, corporation, partnership, or similar',
  },
  nonprofit: {
    title: 'Nonprofit',
    description: 'A tax-exempt organization or 501(c)(3)',
  },
});

export const businessLocationStrings = defineStrings('BusinessLocationSheetScreen_9dk0d0', {
  title: 'Business location',
  close: 'Close',
  description:
    "Accounts can only be opened for businesses registered in the US. Support for other countries isn't available yet.",
});

export const ownershipSelectorStrings = defineStrings(
  'RegisteredBusinessOwnershipSelectorStep_gtfxrp',
  {
    title: 'How much do you own?',
    oneHundredPercent: { title: 'I own 100%', description: 'No other owners' },
    twentyFivePercentOrMore: {
      title: 'I own 25% or more',
      description: 'There are other owners',
    },
    lessThanTwentyFivePercent: {
      title: 'Less than 25%',
      description: 'Someone else owns the majority',
    },
  },
);

export const roleSelectorStrings = defineStrings('RoleSelectorStep_gqccl1', {
  title: 'What’s your role?',
  registeredBusiness: {
    title: 'I’m an executive or officer',
    description: 'I help run the business',
  },
  nonprofit: {
    title: 'I’m an executive or board officer',
    description: 'I help run the non-profit',
  },
  somethingElse: {
    title: 'Something else',
    description: "I work with the business but don't run it",
  },
});

export const ownerInviteStrings = defineStrings('RegisteredBusinessOwnerInviteStep_ai0oj9', {
  close: 'Close',
  title: "This is officially someone else's job",
  description:
    'The people that make the rules say business accounts have to be opened by an owner or officer at the company.',
  savedProgress: 'We saved your progress so they can pick up right where you left off.',
  sendInvite: 'Send invite',
});
