import { useI18n } from '@ledgora/i18n';
import type { PropsWithChildren } from 'react';
import { legalStrings, type legalTexts } from './strings';

declare module '@ledgora/i18n' {
  interface SharedTexts {
    legal: typeof legalTexts;
  }
}

/** Provides the legal texts to every screen: `translate('Legal.MoveMoney.sendButton')`. */
export function LegalTranslations({ children }: PropsWithChildren) {
  const [, ShareTranslations] = useI18n(legalStrings);
  return <ShareTranslations>{children}</ShareTranslations>;
}
