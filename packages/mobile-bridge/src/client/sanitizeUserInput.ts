/** Only its ASCII letters, digits and underscores, which are safe in an address or a script. */
export const sanitizeUserInput = (text: string) => text.replace(/\W/g, '');
