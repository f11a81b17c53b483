import { CardBrandIcon, markedBrandOf } from '@app/shared/wallet/CardBrandIcon';
import { isHealthCard } from '@core/features/wallet/constraints';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import { getMethodName } from '@core/features/wallet/method-names';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import { maskLastFour } from '@core/services/format/account-number';
import { Logo } from '@kit/icons/brand-marks';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { RadialGradient, type RadialGradientProps } from '@kit/images/RadialGradient';
import { Row } from '@kit/layout/Row';
import { Strong } from '@kit/screen/text';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { fourDigitsToReadable } from '@kit/typography/readable-digits';
import { skipToken } from '@reduxjs/toolkit/query';
import { StyleSheet, View } from 'react-native';
import { DelinquencyOverlay } from './delinquency';
import { HealthGradient } from './HealthGradient';

/** Height of a card for its width. */
export const CARD_RATIO = 1.7;

const onCard = 'visual/foreground/content/on-scrim-black';
const quiet = 'visual/foreground/content/on-scrim-black-alternate';

const BLUE: RadialGradientProps['colorStops'] = [
  { offset: '0%', color: 'visual/accent/accent-context' },
  { offset: '38%', color: 'visual/brand/core/zelk-blue' },
  { offset: '100%', color: 'visual/brand/alt/zelk-navy' },
];
const INK: RadialGradientProps['colorStops'] = [
  { offset: '0%', color: 'visual/brand/alt/zelk-navy' },
  { offset: '100%', color: 'visual/foreground/content/on-scrim-white' },
];

function Ground({ card }: Pick<Props, 'card'>) {
  const { imageUrl, isZelkCard } = card;
  if (imageUrl) return <CoreImage source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} />;
  if (isHealthCard(card)) return <HealthGradient radius={16} />;
  const colorStops = isZelkCard ? BLUE : INK;
  return <RadialGradient borderRadius={16} centerX="96%" centerY="0%" radius="120%" colorStops={colorStops} />;
}

interface Props {
  card: WalletCreditCard;
  /** The member’s name. A Zelk Card shows the legal name it was issued in, which may differ. */
  holder?: string;
}

/** A card as it lies in the hand: the program's own in its blue, the others in ink with their network's mark. */
export function CardFace({ card, holder }: Props) {
  const { cardNumberLastFour, isZelkCard, isDefaultCard } = card;
  const { currentData: zelkCard } = useGetZelkCardQuery(selectZelkV2Card(card) ? { cardId: card.uuid } : skipToken);
  const name = getMethodName(card);
  const label = [name, 'ending in', fourDigitsToReadable(cardNumberLastFour), isDefaultCard && ', default card'];
  return (
    <ThemeProvider colorOptions={{ context: 'brand' }}>
      <View accessible role="img" aria-label={label.filter(Boolean).join(' ')} style={styles.card}>
        <Ground card={card} />
        <Row justifyContent="space-between" style={styles.line}>
          {isZelkCard ? (
            <Logo color={onCard} size={22} />
          ) : (
            <Strong.Xs color={onCard} style={styles.name}>
              {name}
            </Strong.Xs>
          )}
          {isZelkCard ? (
            <Icon token="contactless-payment-regular" size="content-md" color={onCard} />
          ) : (
            <CardBrandIcon brand={markedBrandOf(card)} />
          )}
        </Row>
        <View style={styles.foot}>
          <Body.Lg mode="mono" color={onCard} maxFontSizeMultiplier={1.3}>
            {maskLastFour(cardNumberLastFour)}
          </Body.Lg>
          <Row justifyContent="space-between" style={styles.line}>
            <Body.Xs color={quiet} maxFontSizeMultiplier={1.5} style={styles.name}>
              {zelkCard?.nameOnCard ?? holder}
            </Body.Xs>
            {isDefaultCard && (
              <Body.Xs color={quiet} maxFontSizeMultiplier={1.5}>
                Default
              </Body.Xs>
            )}
          </Row>
        </View>
        {isZelkCard && <DelinquencyOverlay cardId={card.uuid} />}
      </View>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  card: {
    aspectRatio: CARD_RATIO,
    width: '100%',
    padding: 20,
    borderRadius: 16,
    overflow: 'hidden',
    justifyContent: 'space-between',
  },
  foot: { gap: 2 },
  line: { gap: 12 },
  name: { flexShrink: 1 },
});
