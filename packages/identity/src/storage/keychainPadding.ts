const BLOCK_LENGTH = 8;

/** Some phones' key stores return a value with rubbish behind it unless it fills whole blocks. */
export class KeychainPadding {
  padValueToAESBlockSizeLengthToWorkaroundPixelBug(value: string): string {
    return value.padEnd(Math.ceil(value.length / BLOCK_LENGTH) * BLOCK_LENGTH, ' ');
  }

  removePaddingAndControlCharactersToWorkaroundPixelBug(value: string): string {
    // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what has to go
    return value.replace(/[\u0000-\u001f\u007f-\u009f]/g, '').trimEnd();
  }
}
