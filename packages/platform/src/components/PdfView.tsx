import type { ReactNode } from 'react';

export interface PdfViewProps {
  path: string;
  /** The view's name for screen readers. */
  label: string;
  /** The file can't be read or is no PDF. */
  onError(): void;
}

/** Fills its parent with the pages of a PDF, which can be scrolled and zoomed. */
export declare function PdfView(props: PdfViewProps): ReactNode;
