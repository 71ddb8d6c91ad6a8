/** SHA-256 of a text's UTF-8 form or of bytes, as lower-case hexadecimal text. */
export declare function sha256(data: string | Uint8Array<ArrayBuffer>): Promise<string>;
/** MD5. It protects nothing, and only detects files that were damaged during a transfer. */
export declare function md5(data: string | Uint8Array<ArrayBuffer>): Promise<string>;
