/** Cryptographically secure random bytes. */
export declare function randomBytes(count: number): Uint8Array<ArrayBuffer>;
/** A UUID of version 4. */
export declare function uuid(): string;
