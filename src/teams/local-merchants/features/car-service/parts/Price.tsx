import { RideShareOfferFormActions } from '@core/features/rides/offers';
import type { DiscountedCost } from '@core/features/rides/types';
import { formatCents } from '@core/services/format/money';
import { ownValue } from '@core/services/utilities/own-value';
import { Icon } from '@kit/icons/Icon';
import type { ColorToken } from '@kit/theme/color-tokens';
import type { TypographyMode } from '@kit/tokens/typography';
import { Body, Heading } from '@kit/typography/families';
import type { TokenTextProps } from '@kit/typography/TokenText';
import { StyleSheet, View } from 'react-native';

type Size = 'sm' | 'md' | 'lg';

const EMPHASIZED = { sm: Heading.Xxs, md: Heading.Xs, lg: Heading.Sm };
const STANDARD = { sm: Body.Xs, md: Body.Sm, lg: Body.Md };

export const getTextComponent = ({ size, weight }: { size?: string; weight?: string }) =>
  weight === 'emphasis' ? (EMPHASIZED[size as Size] ?? Heading.Xxs) : (STANDARD[size as Size] ?? Body.Sm);

interface TextProps {
  size?: Size;
  weight?: 'standard' | 'emphasis';
  color?: ColorToken;
  mode?: TypographyMode;
}

export function FullyCompedGiftBox({
  size = 'md',
  color = 'element/foreground/content/on-surface',
  weight = 'standard',
  mode = 'proportional',
}: TextProps) {
  const Text = getTextComponent({ size, weight });
  return (
    <View style={styles.container}>
      <Icon token="gift-box-fill" size="content-xs" color={color} />
      <Text color={color} mode={mode} style={styles.content}>
        Complimentary
      </Text>
    </View>
  );
}

interface PriceProps extends TextProps {
  cost: DiscountedCost;
  /** With "hidden-discount": shows nothing for a free ride, where all rides are free. */
  hideFullyComped?: boolean;
  fullyCompedVariant?: 'gift-box' | (string & {});
}

const { hasDiscount, isFullyComped } = new RideShareOfferFormActions();

function Amount({ cents, size, weight, color, ...text }: TextProps & TokenTextProps & { cents?: number }) {
  const Text = getTextComponent({ size, weight });
  return (
    <Text color={color} tabular {...text}>
      {formatCents(cents ?? 0)}
    </Text>
  );
}

function WithDiscount({ cost, isStacked, ...text }: PriceProps & { isStacked: boolean }) {
  const { hideFullyComped: _, fullyCompedVariant: __, mode: ___, ...look } = text;
  const before =
    hasDiscount(cost) && cost.compareAtPriceCents !== cost.priceCents ? cost.compareAtPriceCents : undefined;
  return (
    <View style={isStacked ? styles.stackedContainer : styles.container}>
      {before !== undefined && (
        <Amount
          {...look}
          size="sm"
          weight="standard"
          color="action/foreground/content/secondary"
          cents={before}
          accessibilityLabel={`Before ${formatCents(before)}`}
          style={styles.lineThrough}
        />
      )}
      <Amount {...look} cents={cost.priceCents} />
    </View>
  );
}

const WithLineThroughDiscount = (props: PriceProps) => <WithDiscount {...props} isStacked={false} />;
const WithStackedLineThroughDiscount = (props: PriceProps) => <WithDiscount {...props} isStacked />;

function WithHiddenDiscount({ hideFullyComped = false, fullyCompedVariant, ...props }: PriceProps) {
  if (!isFullyComped(props.cost)) return <WithStackedLineThroughDiscount {...props} />;
  if (hideFullyComped) return null;
  return fullyCompedVariant === 'gift-box' ? <FullyCompedGiftBox {...props} /> : <Amount {...props} cents={0} />;
}

const VARIANTS: Partial<Record<string, typeof WithHiddenDiscount>> = {
  'hidden-discount': WithHiddenDiscount,
  'stacked-line-through': WithStackedLineThroughDiscount,
};

/** What a ride costs, and what it cost before the merchant's share. */
export function Price({ variant = 'line-through', ...props }: PriceProps & { variant?: string }) {
  const Variant = ownValue(VARIANTS, variant) ?? WithLineThroughDiscount;
  return <Variant color="element/foreground/content/on-surface" {...props} />;
}

const styles = StyleSheet.create({
  container: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  stackedContainer: { alignItems: 'flex-end', gap: 4 },
  lineThrough: { textDecorationLine: 'line-through' },
  content: { textAlign: 'center' },
});
