/**
 * The text on the wallet's badge. The wallet's provider has a badge for each of these languages;
 * for all others the English one is shown.
 */
const androidBadges = {
  cs: 'Přidat do\nPeněženky Google',
  da: 'Føj til\nGoogle Wallet',
  de: 'Zu Google Wallet\nhinzufügen',
  en: 'Add to\nGoogle Wallet',
  es: 'Añadir a\nGoogle Wallet',
  fi: 'Lisää\nGoogle Walletiin',
  fr: 'Ajouter à\nGoogle Wallet',
  it: 'Aggiungi a\nGoogle Wallet',
  ja: 'Google ウォレットに\n追加',
  nb: 'Legg til i\nGoogle Wallet',
  nl: 'Toevoegen aan\nGoogle Wallet',
  pl: 'Dodaj do\nPortfela Google',
  'pt-BR': 'Adicionar à\nCarteira do Google',
  'pt-PT': 'Adicionar à\nCarteira do Google',
  sv: 'Lägg till i\nGoogle Wallet',
  th: 'เพิ่มลงใน\nGoogle Wallet',
  tr: 'Google Cüzdan’a\nekle',
  'zh-TW': '加入\nGoogle 錢包',
};

const badges = new Map(Object.entries(androidBadges));

/** Returns the badge's text for a language tag such as "de-AT". */
export const getWalletBadge = (locale: string): string =>
  badges.get(locale) ?? badges.get(locale.split('-')[0] ?? '') ?? androidBadges.en;
