/** Whether nobody sits in front of the page who could answer a prompt: in tests of either kind. */
export const automated = typeof document === 'undefined' || navigator.webdriver === true;
