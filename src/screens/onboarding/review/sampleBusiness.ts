const address = '48 Wharf Street, Portland, ME 04101, USA';
const phoneNumber = '(207) 555-0142';

/** Sample data, until the steps before the review pass on what the user entered. */
export const sampleBusiness = {
  aboutYourBusiness: { businessName: 'Harbor Coffee', address, phoneNumber },
  businessOfferings: {
    category: 'General retail',
    websiteUrl: 'harborcoffee.example',
    details: '',
  },
  businessOwners: [
    {
      id: 'olivia-harbor',
      name: 'Olivia Harbor',
      address,
      phoneNumber,
      dateOfBirth: '04/12/1984',
      taxId: '900700001',
    },
    {
      id: 'marcus-reed',
      name: 'Marcus Reed',
      address,
      phoneNumber,
      dateOfBirth: '11/03/1979',
      taxId: '900700002',
    },
  ],
};
