import { Ledger } from '../Ledger';
import { createBusiness, mara } from './createBusiness';

/** Sells through a marketplace and has no store, so that the app can't open it. */
export const lindqvistConsulting = () =>
  createBusiness({
    holder: mara,
    publicUuid: '91e7b240-5dc3-4f1a-8a96-e5207c4d1b68',
    id: '5103',
    name: 'Lindqvist Consulting',
    storeId: 0,
    connections: [{ type: 'marketplace', name: 'Pier Market', domain: null }],
    address: {
      address1: '31 Vesper Street',
      city: 'Portland',
      province: 'ME',
      zip: '04101',
      country: 'US',
    },
    ledger: new Ledger([
      { id: '7329916', nickname: null, number: '730015538870', primary: true, openingCents: 0 },
    ]),
  });
