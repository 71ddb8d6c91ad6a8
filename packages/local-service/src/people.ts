import { randomUUID } from 'node:crypto';

export interface Store {
  handle: string;
  name: string;
  /** The number in the store's global ids. */
  id: number;
  status: 'ACTIVE' | 'INACTIVE';
}

export interface Organization {
  id: number;
  name: string;
  /** Absent when the organisation has nothing that could hold stores. */
  stores?: Store[];
}

export interface Person {
  readonly email: string;
  /** Whom this person is a copy of, by email. */
  readonly copyOf?: string;
  readonly givenName: string;
  readonly familyName: string;
  /** The identity service's name for the person, for as long as the service runs. */
  readonly sub: string;
  twoStepEnabled: boolean;
  /** How they proved who they are, since the bank began to ask for that. */
  proof?: 'signIn' | 'code';
  /** Absent while the person has not accepted their invitation. */
  organizations?: Organization[];
  /** Stores that belong to no organisation. */
  orphans: Store[];
}

export const SHOP_SUFFIX = 'shops.ledgora.localhost';
export const shopDomain = (store: Store) => `${store.handle}.${SHOP_SUFFIX}`;

const store = (id: number, handle: string, name: string, status: Store['status'] = 'ACTIVE') => ({
  id,
  handle,
  name,
  status,
});

/** Everybody's password. It opens this machine's sample data and nothing else. */
export const samplePassword = 'ledgora';

export const samplePeople = (): Person[] => [
  {
    email: 'owner@harbor.example',
    givenName: 'Mara',
    familyName: 'Lindqvist',
    sub: randomUUID(),
    twoStepEnabled: true,
    organizations: [
      {
        id: 1,
        name: 'Harbor Group',
        stores: [
          store(101, 'harbor-coffee', 'Harbor Coffee'),
          store(102, 'harbor-roastery', 'Harbor Roastery'),
          store(103, 'harbor-pop-up', 'Harbor Pop-up', 'INACTIVE'),
        ],
      },
      { id: 2, name: 'Lindqvist Holding' },
    ],
    orphans: [store(104, 'lindqvist-prints', 'Lindqvist Prints')],
  },
  {
    email: 'solo@harbor.example',
    givenName: 'Theo',
    familyName: 'Okafor',
    sub: randomUUID(),
    twoStepEnabled: false,
    organizations: [
      { id: 3, name: 'Okafor Studio', stores: [store(201, 'okafor-studio', 'Okafor Studio')] },
    ],
    orphans: [],
  },
  {
    email: 'guest@harbor.example',
    givenName: 'Ines',
    familyName: 'Marchetti',
    sub: randomUUID(),
    twoStepEnabled: false,
    orphans: [],
  },
  {
    email: 'busy@harbor.example',
    givenName: 'Omar',
    familyName: 'Haddad',
    sub: randomUUID(),
    twoStepEnabled: true,
    organizations: [],
    orphans: [store(321, 'rush-hour-kiosk', 'Rush Hour Kiosk')],
  },
  {
    email: 'rare@harbor.example',
    givenName: 'Nina',
    familyName: 'Petrov',
    sub: randomUUID(),
    twoStepEnabled: true,
    organizations: [],
    orphans: [
      store(315, 'fair-claims-records', 'Fair Claims Records'),
      store(311, 'paperless-press', 'Paperless Press'),
      store(312, 'twin-harbor-boats', 'Twin Harbor Boats'),
      store(313, 'closed-pier-boats', 'Closed Pier Boats'),
      store(314, 'priceless-antiques', 'Priceless Antiques'),
    ],
  },
];
