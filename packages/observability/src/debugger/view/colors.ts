/** Looks like a terminal, to differ from the app. */
export const colors = {
  ground: '#1E1E1E',
  groundOfOddRows: '#1A1A1A',
  opened: '#2D2D2D',
  line: '#333',
  text: '#00FF00',
  dimmed: 'rgba(255, 255, 255, 0.6)',
  selected: '#2E8B57',
  selectedLine: '#3CB371',
};
