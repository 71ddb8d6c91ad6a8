import { useValtrioTheme } from '@ledgora/design-tokens';
import Svg, { Path } from 'react-native-svg';

const letters = [
  'M1.5 7l3.5 10l3.5-10',
  'M17.5 7h-5.5v10h5.5M12 12h4.8',
  'M21.5 17V7l7 10V7',
  'M32.5 7h2.5a5 5 0 0 1 0 10h-2.5z',
  'M43.5 17V7h3.2a2.9 2.9 0 0 1 0 5.8H43.5M46.7 12.8l3 4.2',
  'M53 7v10',
  'M56.2 7l6.3 10M62.5 7l-6.3 10',
].join('');

/** The brand's name, as it is printed on the cards. */
export const Wordmark = () => (
  <Svg width={64} height={24} viewBox="0 0 64 24">
    <Path
      d={letters}
      fill="none"
      stroke={useValtrioTheme().colors.text}
      strokeWidth={1.75}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
