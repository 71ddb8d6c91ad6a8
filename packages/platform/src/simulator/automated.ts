/** Whether this is a test, in Jest or in a browser, where no user can answer a prompt. */
export const automated = typeof document === 'undefined' || navigator.webdriver === true;
