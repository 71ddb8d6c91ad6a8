import { createContext, type PropsWithChildren, use, useMemo, useState } from 'react';

/** A one-time code that came by push message. */
export interface MFAPushResult {
  value: string;
  receivedAt: Date;
}

interface MFAPushCodes {
  mfaPushResult?: MFAPushResult;
  setMfaPushResult(result: MFAPushResult | undefined): void;
}

const MFAPushCodeContext = createContext<MFAPushCodes>({ setMfaPushResult: () => {} });
export const useMFAPushCodeContext = () => use(MFAPushCodeContext);

/** Passes codes from push messages to the login that waits for one. */
export function MFAPushCodeProvider({ children }: PropsWithChildren) {
  const [mfaPushResult, setMfaPushResult] = useState<MFAPushResult>();
  const codes = useMemo(() => ({ mfaPushResult, setMfaPushResult }), [mfaPushResult]);
  return <MFAPushCodeContext value={codes}>{children}</MFAPushCodeContext>;
}
