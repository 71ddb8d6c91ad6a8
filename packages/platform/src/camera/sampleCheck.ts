import type { CheckSide } from './checkSides';

const WIDTH = 720;
const HEIGHT = 1600;
/** The check's position, in the middle of the picture. */
const check = { x: 40, y: HEIGHT / 2 - 142, width: WIDTH - 80, height: 284 };

type Text = [text: string, x: number, y: number, font: string];
const texts: Record<CheckSide, Text[]> = {
  front: [
    ['Brightwater Events', 24, 40, 'bold 20px sans-serif'],
    ['1042', 570, 40, '18px sans-serif'],
    ['Pay to   Harbor Coffee', 24, 110, '22px serif'],
    ['$184.50', 530, 110, 'bold 22px serif'],
    ['One hundred eighty-four and 50/100 dollars', 24, 155, '18px serif'],
    ['Iris Brightwater', 440, 215, 'italic 24px cursive'],
    ['|:011000138|:  4410778291||  1042', 24, 262, '20px monospace'],
  ],
  back: [
    ['Mara Lindqvist', 24, 60, 'italic 26px cursive'],
    ['For mobile deposit only', 24, 100, '18px cursive'],
    ['at Vendrix Ledgora', 24, 126, '18px cursive'],
  ],
};

/**
 * A photo of a sample check on a desk, as a JPEG within a "data:" address. Undefined where the page
 * can't draw, as in tests.
 */
export function drawCheck(side: CheckSide, isBlurred: boolean): string | undefined {
  const canvas = globalThis.document?.createElement('canvas');
  const pen = canvas?.getContext('2d');
  if (!canvas || !pen) return undefined;
  Object.assign(canvas, { width: WIDTH, height: HEIGHT });
  pen.fillStyle = '#5b4a3c';
  pen.fillRect(0, 0, WIDTH, HEIGHT);
  if (isBlurred) pen.filter = 'blur(9px)';
  pen.translate(check.x, check.y);
  pen.fillStyle = '#e6f0ea';
  pen.fillRect(0, 0, check.width, check.height);
  pen.fillStyle = '#24352f';
  for (const [text, x, y, font] of texts[side]) {
    pen.font = font;
    pen.fillText(text, x, y);
  }
  return canvas.toDataURL('image/jpeg');
}
