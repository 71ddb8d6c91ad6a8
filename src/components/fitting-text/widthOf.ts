/** From here on, characters are as wide as they are high: Chinese, Japanese, Korean. */
const FIRST_SQUARE = '\u2e80';

/** About how wide a text is, as a multiple of its font's size; rather too much than too little. */
export const widthOf = (text: string): number =>
  [...text].reduce((width, character) => width + (character < FIRST_SQUARE ? 0.6 : 1), 0);
