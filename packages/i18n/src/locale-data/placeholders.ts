/** "{name}", the form of every text of this app. */
export const DEFAULT_FORMAT = /{\s*(\w+)\s*}/g;
/** "{{name}}" */
export const MUSTACHE_FORMAT = /{{\s*(\w+)\s*}}/g;
/** "<%= name %>" */
export const ERB_FORMAT = /<%=\s+(\w+)\s+%>/g;
