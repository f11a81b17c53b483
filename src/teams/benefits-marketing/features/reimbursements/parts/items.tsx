import type { PharmacyItem } from '@core/features/pharmacy/types';
import { formatCents } from '@core/services/format/money';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Row } from '@kit/layout/Row';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box, type BoxProps } from '@kit/styles/Box';
import { replayClass } from '@kit/styles/replay-class';
import { Heading } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet } from 'react-native';
import { formatItemSubtitle } from '../rules';
import { REIMBURSEMENT_SUMMARY_COPY as COPY } from '../texts';

interface ItemProps {
  item: PharmacyItem;
}

const TILE = { size: 'xl', hasHighlight: true, elevation: 'elevation1' } as const;

export function ItemThumbnail({ item: { imageUrl } }: ItemProps) {
  if (!imageUrl) return <Thumbnail {...TILE} variant="icon-tile" icon="pill-bottle-regular" />;
  return (
    <Thumbnail {...TILE} variant="custom">
      {/* What a member buys at a pharmacy stays out of session recordings. */}
      <CoreImage {...replayClass(true)} source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} />
    </Thumbnail>
  );
}

export const ItemRow = ({ item }: ItemProps) => {
  const column = useTextColumn();
  const subtitle = formatItemSubtitle(item.quantity, item.quantityUnit);
  return (
    <Row accessible style={styles.row}>
      <ItemThumbnail item={item} />
      <Box style={column}>
        <Strong.Xs mask>{item.name}</Strong.Xs>
        {subtitle !== '' && <Secondary.Sm mask>{subtitle}</Secondary.Sm>}
      </Box>
      <Strong.Xxs mask tabular style={styles.amount}>
        {formatCents(item.transferableAmountCents ?? item.amountCents)}
      </Strong.Xxs>
    </Row>
  );
};

export function IneligibleItemsList({ items }: { items?: readonly PharmacyItem[] }) {
  if (!items?.length) return null;
  return (
    <Box gap="between-md">
      <Heading.Xxs color={SECONDARY_COLOR}>{COPY.ineligibleSection.heading}</Heading.Xxs>
      {items.map((item) => (
        <ItemRow key={item.id} item={item} />
      ))}
    </Box>
  );
}

export function IneligibleItemsCard({ count, onPress }: { count: number; onPress: () => void }) {
  const label = COPY.ineligibleCard.getLabel(count);
  return (
    <PressTarget
      role="button"
      accessibilityLabel={label}
      accessibilityHint="Opens reimbursement summary with the full list of ineligible items"
      onPress={onPress}
      pressedStyle={styles.pressed}
    >
      <Box
        bg="element/background/container"
        radius="radius-md"
        px="padding-xl"
        flexDirection="row"
        alignItems="center"
        justifyContent="space-between"
        style={styles.card}
      >
        <Strong.Xxs numberOfLines={2} style={styles.label}>
          {label}
        </Strong.Xxs>
        <Icon token="caret-right-bold" size="content-xs" color={SECONDARY_COLOR} />
      </Box>
    </PressTarget>
  );
}

/** The body of a sheet made of these pieces. */
export const SheetBody = (props: BoxProps) => <Box gap="between-2xl" px="padding-5xl" pt="padding-md" {...props} />;

const styles = StyleSheet.create({
  row: { flexWrap: 'wrap', gap: 12 },
  amount: { marginLeft: 'auto' },
  card: { minHeight: 48, gap: 8 },
  label: { flexShrink: 1 },
  pressed: { opacity: 0.6 },
});
