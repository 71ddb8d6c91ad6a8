/** The id at the end of a global id such as "gid://vendrix/Account/7"; empty for any other text. */
export const parseGid = (gid: string | null | undefined): string =>
  (gid?.startsWith('gid://') && /\/([\w-]+)(?:\?.*)?$/.exec(gid)?.[1]) || '';
