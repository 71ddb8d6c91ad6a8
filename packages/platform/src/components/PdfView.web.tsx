import { useEffect, useEffectEvent, useState } from 'react';
import { simulatedFiles } from '../files/simulatedFiles';
import type { PdfViewProps } from './PdfView';

export function PdfView({ path, label, onError }: PdfViewProps) {
  const [address, setAddress] = useState<string>();
  const reportError = useEffectEvent(onError);
  useEffect(() => {
    const content = simulatedFiles.get()[path];
    if (!content) return reportError();
    const url = URL.createObjectURL(new Blob([content.slice()], { type: 'application/pdf' }));
    setAddress(url);
    return () => URL.revokeObjectURL(url);
  }, [path]);
  return (
    <iframe
      title={label}
      src={address}
      style={{ position: 'absolute', inset: 0, width: '100%', height: '100%', border: 0 }}
    />
  );
}
