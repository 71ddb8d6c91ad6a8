import { MockedDate } from './mockedDate';

// From here on `startDateMock` stops every clock of the process.
globalThis.Date = MockedDate(Date);
