import type { PharmacyItem } from '@core/features/pharmacy/types';
import { type Cents, formatCents } from '@core/services/format/money';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { CoreImage } from '@kit/images/CoreImage';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { replayClass } from '@kit/styles/replay-class';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet, View } from 'react-native';

const ItemPicture = ({ imageUrl }: { imageUrl: string }) => (
  <Thumbnail variant="custom">
    {/* What a member buys at a pharmacy stays out of session recordings. */}
    <CoreImage {...replayClass(true)} source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} />
  </Thumbnail>
);

export interface OrderableItem extends PharmacyItem {
  /** A health account pays for it, so it can be ordered again. */
  isEligible: boolean;
}

interface EligiblePurchaseItemProps {
  purchase: OrderableItem;
  isChosen: boolean;
  isLast: boolean;
  onToggle: () => void;
}

export function EligiblePurchaseItem({ purchase, isChosen, isLast, onToggle }: EligiblePurchaseItemProps) {
  const { backgroundPharmacy, backgroundSecondary } = useZelkTheme();
  const { name, imageUrl, amountCents, isEligible } = purchase;
  const content = (
    <>
      {imageUrl ? <ItemPicture imageUrl={imageUrl} /> : <Thumbnail icon="pill-bottle-regular" />}
      <Box flex={1}>
        <Strong.Xs mask>{name}</Strong.Xs>
        <Secondary.Sm mask tabular>
          {isEligible ? formatCents(amountCents) : 'Not HSA/FSA-eligible'}
        </Secondary.Sm>
      </Box>
    </>
  );
  if (!isEligible) {
    return (
      <View>
        <Row style={styles.ineligible}>{content}</Row>
        {!isLast && <Divider />}
      </View>
    );
  }
  return (
    <PressTarget
      role="checkbox"
      aria-checked={isChosen}
      accessibilityLabel={`${name}, ${formatCents(amountCents)}`}
      onPress={onToggle}
      style={[styles.eligible, { backgroundColor: isChosen ? backgroundPharmacy : backgroundSecondary }]}
    >
      {content}
      <View aria-hidden pointerEvents="none">
        <Checkbox removePadding isSelected={isChosen} />
      </View>
    </PressTarget>
  );
}

interface EligibleItemsListProps {
  purchases: readonly OrderableItem[];
  chosenIds: readonly string[];
  onToggle: (id: string) => void;
}

/** The items of an earlier purchase, of which the member chooses what to order again. */
export const EligibleItemsList = ({ purchases, chosenIds, onToggle }: EligibleItemsListProps) => (
  <Box gap="between-md">
    <Heading.Sm>FSA/HSA eligible items</Heading.Sm>
    <Box gap="between-sm">
      {purchases.map((purchase, index) => (
        <EligiblePurchaseItem
          key={`automatic-hsa_fsa-purchase-item-${index}`}
          purchase={purchase}
          isChosen={chosenIds.includes(purchase.id)}
          isLast={index === purchases.length - 1}
          onToggle={() => onToggle(purchase.id)}
        />
      ))}
    </Box>
  </Box>
);

interface ReorderItem {
  id: string | number;
  name: string;
  imageUrl?: string | null;
  priceCents?: Cents;
}

/** What an order holds. */
export function PurchasesList({ reorderItems }: { reorderItems: readonly ReorderItem[] }) {
  const column = useTextColumn();
  return (
    <Box gap="between-md">
      <Heading.Sm>Purchase Summary</Heading.Sm>
      <Box gap="between-md">
        {reorderItems.map(({ id, name, imageUrl, priceCents }) => (
          <Row accessible key={`selected-hsa_fsa-purchase-item-${id}`} style={styles.chosen}>
            {imageUrl ? <ItemPicture imageUrl={imageUrl} /> : null}
            <Box style={column}>
              <Strong.Xs mask>{name}</Strong.Xs>
            </Box>
            {Boolean(priceCents) && (
              <Strong.Xxs mask tabular style={styles.amount}>
                {formatCents(priceCents as Cents)}
              </Strong.Xxs>
            )}
          </Row>
        ))}
      </Box>
    </Box>
  );
}

const styles = StyleSheet.create({
  eligible: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, borderRadius: 16 },
  ineligible: { gap: 12, padding: 12, opacity: 0.7 },
  amount: { marginLeft: 'auto' },
  chosen: { flexWrap: 'wrap', gap: 12 },
});
