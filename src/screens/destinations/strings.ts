import { defineStrings } from '@ledgora/i18n';

export const destinationsStrings = defineStrings('BusinessEntityPickerScreen_1ugod4h', {
  BusinessEntityPickerScreen: {
    title: 'Select profile',
    notAvailable: 'Not available yet',
    loadingAccessibilityLabel: 'Loading profiles',
  },
  SwitchProfileSheetScreen: {
    title: 'Switch profile',
    notAvailable: 'Not available yet',
    selected: 'Selected',
    closeAccessibilityLabel: 'Close',
  },
  CreateBusinessButton: {
    label: 'Create new',
  },
  NoDestinationsError: {
    title: "You can't log in to Vendrix Ledgora",
    message:
      'To log in, you need to be the store owner, and the store must have a Ledgora account.',
    learnMoreButton: 'Learn more about Ledgora',
    logoutButton: 'Back to login',
  },
  ProfileMenu: {
    accessibilityLabel: 'Open profile menu',
    viewProfile: 'View profile',
    logout: 'Log out',
  },
  SwitchDestinationScreen: {
    title: 'Stores',
    loadingAccessibilityLabel: 'Loading stores',
  },
  DestinationStoreList: {
    inactiveShops: 'Inactive stores',
  },
  SwitchStoreSheet: {
    title: 'Switch store',
    close: 'Close',
  },
  SwitchDestination: {
    inactiveStoreAlert: {
      title: 'Open vendrix.com?',
      message: 'Reactivate this store on vendrix.com in order to log in.',
      openButton: 'Open',
      cancelButton: 'Cancel',
    },
  },
});
