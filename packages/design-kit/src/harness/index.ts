export { IdlingRegistry, isProbatoRunning, useIdlingResourceCallback } from './idling';
export { endDateMock, MockedDate, startDateMock } from './mockedDate';
export { installProbato, ProbatoContainer, type ProbatoOptions } from './ProbatoContainer';
export { createScreenshotTest, ProbatoRegistry } from './registry';
