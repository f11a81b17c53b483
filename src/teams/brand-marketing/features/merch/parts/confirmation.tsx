import { creditsContent } from '@core/features/loyalty-credits/texts';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import { formatPoints } from '@core/services/format/amounts';
import { asCents, formatCents } from '@core/services/format/money';
import { Avatar } from '@kit/controls/thumbnails/Avatar';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading, Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { allocatePoints, lacksPrice, optimizeCollectionImageUrl } from '../rules';
import type { CheckoutConfirmationData, CheckoutConfirmationItem } from '../types';

const ACTION = 'action/foreground/content/primary';

export const SuccessHeader = () => (
  <Box role="status" style={styles.header}>
    <Icon token="check-circle-bold" size="content-6xl" color={ACTION} />
    <Heading.Lg color={ACTION} style={styles.centered}>
      Order confirmed
    </Heading.Lg>
    <Secondary.Md style={styles.centered}>
      We received your order. Your confirmation information will be sent to your email.
    </Secondary.Md>
  </Box>
);

interface LineItemProps {
  item: CheckoutConfirmationItem;
  /** Under the title: the variant, or what it cost. */
  note?: string;
}

export function CheckoutConfirmationLineItemRow({ item, note }: LineItemProps) {
  const { padding } = useZelkTheme().newTheme.space;
  const { productTitle, thumbnailUrl, quantity } = item;
  const outward = -padding['padding-2xs'];
  return (
    <View style={styles.line}>
      <View>
        <Thumbnail
          size="xl"
          elevation="elevation3"
          {...(thumbnailUrl
            ? { variant: 'image', src: optimizeCollectionImageUrl(thumbnailUrl) }
            : { variant: 'icon-tile', icon: 'shopping-bag-fill' })}
        />
        {quantity > 1 && (
          <Box
            bg="action/background/primary"
            radius="radius-max"
            accessible
            role="img"
            aria-label={`Quantity ${quantity}`}
            style={[styles.quantity, { right: outward, bottom: outward }]}
          >
            <Label.Xs color="action/foreground/content/on-primary" weight="emphasis" maxFontSizeMultiplier={1}>
              {quantity}
            </Label.Xs>
          </Box>
        )}
      </View>
      <View style={[styles.lineTexts, { minHeight: padding['padding-6xl'] }]}>
        <Strong.Xxs numberOfLines={3}>{productTitle}</Strong.Xxs>
        {note && <Secondary.Sm>{note}</Secondary.Sm>}
      </View>
    </View>
  );
}

interface PricingRowProps {
  label: string;
  amountCents?: number;
  /** Shown in place of the money. */
  amountPoints?: number;
  variant?: 'standard' | 'total';
}

export function CheckoutConfirmationPricingRow({
  label,
  amountCents = 0,
  amountPoints,
  variant = 'standard',
}: PricingRowProps) {
  const value = amountPoints === undefined ? formatCents(asCents(amountCents)) : `${formatPoints(amountPoints)} pts`;
  const isTotal = variant === 'total';
  const Text = isTotal ? Body.Lg : Body.Md;
  const Value = isTotal ? Strong.Md : Strong.Xs;
  return (
    <Box
      accessible
      flexDirection="row"
      flexWrap="wrap"
      alignItems="center"
      justifyContent="space-between"
      gap="between-xs"
    >
      <Text style={styles.label}>{label}</Text>
      <Value weight={isTotal ? 'emphasis' : 'standard'} tabular>
        {value}
      </Value>
    </Box>
  );
}

interface OrderCardProps extends Pick<CheckoutConfirmationData, 'items' | 'pricing'> {
  /** What each line costs in cents; an order's points are split by these. */
  amounts: (number | undefined)[];
  /** The chosen variant of each line. */
  notes?: string[];
  creditCents?: number;
}

export function CheckoutConfirmationOrderCard({
  items,
  pricing,
  amounts,
  notes = [],
  creditCents = 0,
}: OrderCardProps) {
  const { subtotalCents, deliveryFeeCents, taxCents, totalCents, totalPoints, paymentMethod } = pricing;
  const isPaidWithPoints = totalPoints > 0;
  const isPriced = !lacksPrice(pricing);
  const known = amounts.filter((amount) => amount !== undefined);
  const points = allocatePoints(
    known,
    known.reduce((sum, amount) => sum + amount, 0),
    totalPoints,
  );
  function priceOf(index: number) {
    // One unknown amount leaves the shares of all the others open.
    if (!isPriced || known.length < amounts.length) return undefined;
    return isPaidWithPoints ? `${formatPoints(points[index] ?? 0)} pts` : formatCents(asCents(amounts[index] ?? 0));
  }
  return (
    <Card>
      <Box gap="between-xl">
        {items.map((item, index) => (
          <CheckoutConfirmationLineItemRow
            key={item.id}
            item={item}
            note={[notes[index], priceOf(index)].filter(Boolean).join(' · ')}
          />
        ))}
        <Divider />
        <Box gap="between-sm">
          {isPriced && !isPaidWithPoints && (
            <>
              <CheckoutConfirmationPricingRow label="Subtotal" amountCents={subtotalCents} />
              <CheckoutConfirmationPricingRow label="Shipping" amountCents={deliveryFeeCents} />
              <CheckoutConfirmationPricingRow label="Tax" amountCents={taxCents} />
            </>
          )}
          {creditCents > 0 && (
            <CheckoutConfirmationPricingRow
              label={creditsContent[CreditCategory.Collection].appliedCreditLabel}
              amountCents={-creditCents}
            />
          )}
          {isPriced && (
            <CheckoutConfirmationPricingRow
              label="Total"
              variant="total"
              amountCents={totalCents}
              amountPoints={isPaidWithPoints ? totalPoints : undefined}
            />
          )}
          {paymentMethod && <Secondary.Sm>Paid with {paymentMethod}</Secondary.Sm>}
        </Box>
      </Box>
    </Card>
  );
}

function DetailCard({
  leading,
  title,
  note,
  lines,
}: {
  leading: ReactNode;
  title: string;
  note: string;
  lines: number;
}) {
  return (
    <Card layout="balanced" behavior="hug-vertical">
      <Box flexDirection="row" alignItems="center" gap="between-lg">
        {leading}
        <Box flex={1} gap="between-3xs">
          <Strong.Xxs mask numberOfLines={lines}>
            {title}
          </Strong.Xxs>
          {note !== '' && (
            <Secondary.Sm mask numberOfLines={lines}>
              {note}
            </Secondary.Sm>
          )}
        </Box>
      </Box>
    </Card>
  );
}

export const CheckoutConfirmationContactCard = ({ contact }: Pick<CheckoutConfirmationData, 'contact'>) => (
  <DetailCard
    leading={<Avatar size="large" fallback={contact.initials} />}
    title={contact.name}
    note={contact.phone}
    lines={1}
  />
);

export const CheckoutConfirmationAddressCard = ({
  address,
}: {
  address: CheckoutConfirmationData['shippingAddress'];
}) => (
  <DetailCard
    leading={<Thumbnail icon="map-pin-fill" size="lg" elevation="elevation3" />}
    title={address.line1}
    note={address.line2}
    lines={2}
  />
);

const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: 12, paddingBottom: 8 },
  centered: { textAlign: 'center' },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 16 },
  lineTexts: { flex: 1, justifyContent: 'center', gap: 2 },
  quantity: { position: 'absolute', minWidth: 20, height: 20, alignItems: 'center', justifyContent: 'center' },
  label: { flexShrink: 1 },
});
