const rgb = /rgba?\((\d+),\s*(\d+),\s*(\d+)/;

/** A colour of the theme with another alpha. A colour in any other notation stays as it is. */
export function withAlpha(color: string, alpha: number): string {
  const found = rgb.exec(color);
  return found ? `rgba(${found.slice(1).join(', ')}, ${alpha})` : color;
}
