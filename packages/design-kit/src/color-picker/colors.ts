/** A colour as "#" and six hexadecimal digits, or none. */
export type ColorValue = string | null;

/** Greys first; below them each column is one hue, from dark to light. */
export const Colors = [
  '#FFFFFF #EAEBEC #D5D6D7 #C1C2C3 #ACADAE #98999A #848586 #6F7071 #5B5C5D #464748 #323334 #000000',
  '#00374B #001D56 #10063C #420E59 #39071B #5A0A02 #581F00 #553400 #543F00 #646100 #4C5703 #233E10',
  '#004E65 #002F7B #190B51 #430E59 #53122A #811302 #792A01 #784B00 #775902 #898705 #6D760D #375719',
  '#006F8F #0042A8 #2A0978 #5F1A7E #771B3E #B41A02 #AB3E00 #A76902 #A37B02 #C1BD00 #97A50F #4B7A28',
  '#008CB4 #0055D6 #361993 #78229F #962550 #E02603 #D65200 #D08201 #CF9D02 #F2ED06 #C1D017 #649D34',
  '#00A1D8 #0062FE #4B22B3 #962BBB #B82D5E #FD4017 #FE6B03 #FCAB02 #FAC800 #FCFC43 #D6EC37 #72BC3F',
  '#00C7FC #3888FE #5C30EC #BD39F4 #E43D7B #FD634F #FD8647 #FDB441 #FCCB3F #FDF769 #E0EF64 #94D45F',
  '#50D6FB #71A6FF #8350FE #D159FD #ED729E #FB8E81 #FEA67E #FCC776 #FCD976 #FDF994 #E7F18F #AFDD8B',
  '#90E3FC #A6C6FF #AE8DFD #E093FE #F2A4C0 #FEB5AF #FBC6AB #FDD9A9 #FBE3A8 #FCFCB9 #F0F6B8 #CAE8B5',
  '#CAEFFF #D1E3FF #D8C9FE #EDCAFF #F6D4DF #FDDBD9 #FCE3D6 #FCEDD3 #FCF3D5 #FCFCDE #F4F9DB #DDEED6',
].map((row) => row.split(' '));

export const isValidColor = (value: ColorValue): value is string =>
  /^#[\da-f]{6}$/i.test(value ?? '');

/** Whether dark signs are easier to see on the colour than light ones. */
export function hexIsLight(hex: string): boolean {
  const digits = hex.replace('#', '');
  const [red = 0, green = 0, blue = 0] = [0, 2, 4].map((at) =>
    Number.parseInt(digits.slice(at, at + 2), 16),
  );
  return (299 * red + 587 * green + 114 * blue) / 1000 > 155;
}
