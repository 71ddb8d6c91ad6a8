const BLOCK_LENGTH = 8;

/** Some phones append random characters to a value unless its length is a multiple of the block size. */
export class KeychainPadding {
  padValueToAESBlockSizeLengthToWorkaroundPixelBug(value: string): string {
    return value.padEnd(Math.ceil(value.length / BLOCK_LENGTH) * BLOCK_LENGTH, ' ');
  }

  removePaddingAndControlCharactersToWorkaroundPixelBug(value: string): string {
    // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what has to go
    return value.replace(/[\u0000-\u001f\u007f-\u009f]/g, '').trimEnd();
  }
}
