import { isHealthCard } from '@core/features/wallet/constraints';
import type { WalletCreditCard } from '@core/features/wallet/types';
import type { CardBrand } from '@core/features/wallet/vocabulary';
import { ownValue } from '@core/services/utilities/own-value';
import { Logo } from '@kit/icons/brand-marks';
import { Icon } from '@kit/icons/Icon';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { FONT } from '@kit/tokens/typography';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

interface Word {
  text: string;
  color: string;
  background?: string;
}

/** The networks' own colors, whatever the theme. */
const WORDS: Partial<Record<string, Word>> = {
  VISA: { text: 'VISA', color: '#1A1F71' },
  AMEX: { text: 'AMEX', color: '#FFFFFF', background: '#016FD0' },
  DISCOVER: { text: 'DISC', color: '#C2410C' },
  DINERS: { text: 'DC', color: '#FFFFFF', background: '#0079BE' },
};

const HEALTH_BACKGROUND = '#0F766E';

function markOf(brand: string): ReactNode {
  const word = ownValue(WORDS, brand);
  if (word) {
    return (
      <Text allowFontScaling={false} style={[styles.word, { color: word.color }]}>
        {word.text}
      </Text>
    );
  }
  if (brand === 'MASTERCARD') {
    return (
      <>
        <View style={[styles.circle, { backgroundColor: '#EB001B' }]} />
        <View style={[styles.circle, styles.second, { backgroundColor: '#F79E1B' }]} />
      </>
    );
  }
  // It may be an HSA's or an FSA's.
  if (brand === 'HSA_FSA') {
    return <Icon token="first-aid-fill" size="content-2xs-h" color="visual/foreground/content/on-scrim-black" />;
  }
  if (brand === 'ZELK') return <Logo size={9} color="visual/foreground/content/on-scrim-white" />;
  return (
    <Icon
      token={brand === 'BANK' ? 'bank-fill' : 'credit-card-fill'}
      size="content-2xs-h"
      color="visual/foreground/content/on-scrim-white"
    />
  );
}

/** What stands on a card: a health account's own mark, else that of its network. */
export const markedBrandOf = (card: Pick<WalletCreditCard, 'brand' | 'thirdPartyCardType'>) =>
  isHealthCard(card) ? 'HSA_FSA' : card.brand;

/** The mark of a card's network, of a bank or of a health account. The text beside it names the card. */
export function CardBrandIcon({ brand }: { brand: CardBrand | 'HSA_FSA' | (string & {}) }) {
  const { color } = useZelkTheme().newTheme;
  const backgroundColor = brand === 'HSA_FSA' ? HEALTH_BACKGROUND : (WORDS[brand]?.background ?? '#FFFFFF');
  const borderColor = color['element/foreground/contour/outline-alternate'];
  return (
    <View aria-hidden style={[styles.card, { backgroundColor, borderColor }]}>
      {markOf(brand)}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: 34,
    height: 22,
    borderRadius: 4,
    borderWidth: StyleSheet.hairlineWidth,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  word: { fontFamily: FONT.semibold, fontSize: 10, letterSpacing: 0.2 },
  circle: { width: 13, height: 13, borderRadius: 7 },
  second: { marginLeft: -5, opacity: 0.85 },
});
