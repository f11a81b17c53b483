/*
 * Draws the table of payment methods and their costs that the fee tabs share. A card stacks the
 * header, the rows, the disclosures and an optional footer, and hands the same `copy` down to its
 * rows. A row picks its icon from the method unless it brings its own, and its amount is formatted
 * according to the charge type.
 */
import { formatCurrencyIncludingCents } from '@core/services/format/money';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import type { IconToken } from '@kit/icons/icon-token';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { Rows } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Body, Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { FeeSheetCopy } from '../texts';
import type { FeeEntry } from '../types';

export interface FeeRowProps {
  entry: FeeEntry;
  copy: FeeSheetCopy;
  /**
   * Wins over the icon found from the method.
   */
  iconOverride?: IconToken;
}

/** The first that fits. */
const ICONS: [fits: (method: string) => boolean, icon: IconToken][] = [
  [(method) => method === 'ZELK_CARD' || method === 'ZELK_MASTERCARD', 'mastercard-card-regular'],
  [(method) => method.includes('ACH') || method.includes('BANK'), 'bank-regular'],
  [(method) => method === 'VENMO_BALANCE', 'logo-venmo-regular'],
  [(method) => method === 'THIRD_PARTY_INTERNATIONAL_CARD' || method === 'INTERNATIONAL', 'globe-regular'],
];

/**
 * Matching goes by parts of the name in places: VENMO_ACH contains "ACH" and gets the bank icon,
 * while VENMO_DEBIT fits no entry and gets the plain card.
 */
const iconOf = (method: string): IconToken => ICONS.find(([fits]) => fits(method))?.[1] ?? 'credit-card-regular';

export function FeeValueDisplay({ entry, copy }: Omit<FeeRowProps, 'iconOverride'>) {
  const { feeValue, chargeType, minimumFeeValue } = entry;
  // Zero comes before the charge type, so a percentage fee of 0 reads as free and its minimum is
  // not shown.
  if (feeValue === 0) return <Label.Sm color="validation/foreground/content/success">{copy.noFee}</Label.Sm>;
  if (chargeType === 'FIXED_AMOUNT')
    return <Label.Sm tabular>{formatCurrencyIncludingCents.format(feeValue)}</Label.Sm>;
  // An unknown charge type leaves the cell empty, since the number could not be given a unit.
  if (chargeType !== 'PERCENTAGE') return null;
  // Compared with undefined, so a minimum of 0 is still formatted. Without a minimum this is false
  // and the second line is left out. A fee of 3 with a minimum of 3 shows "3%" above the minimum,
  // which takes the place of the `{{amount}}` marker.
  const least = minimumFeeValue !== undefined && formatCurrencyIncludingCents.format(minimumFeeValue);
  return (
    <View>
      <Body.Sm tabular style={{ textAlign: 'right' }}>{`${feeValue}%`}</Body.Sm>
      {least && <Secondary.Xs>{copy.minFeeTemplate.replace('{{amount}}', least)}</Secondary.Xs>}
    </View>
  );
}

/**
 * The name comes from `paymentMethodReadable` alone. There is no fallback to the method's code, so
 * an entry without a label shows an empty name.
 */
export function FeeRow({ entry, copy, iconOverride }: FeeRowProps) {
  const styles = useThemedStyles(sheet);
  return (
    <InteractiveRow
      variant="container"
      alignment="middle"
      isOneStop
      leading={
        <Thumbnail
          variant="icon-tile"
          size="sm"
          hasHighlight
          icon={iconOverride ?? iconOf(entry.paymentMethod)}
          style={styles.tile}
        />
      }
      middle={<Strong.Xxs>{entry.paymentMethodReadable}</Strong.Xxs>}
      trailing={<FeeValueDisplay entry={entry} copy={copy} />}
    />
  );
}

/**
 * Brings its own divider, so several in a row are set apart from one another and from the rows
 * above.
 */
export const FeeDisclosure = ({ disclosure }: { disclosure: string }) => {
  const styles = useThemedStyles(sheet);
  return (
    <View>
      <Divider />
      <Secondary.Sm style={styles.disclosure}>{disclosure}</Secondary.Sm>
    </View>
  );
};

interface FeeCardProps {
  /**
   * The method and the label together make the React key, so no two rows of a card may share both.
   * The card adds `copy` itself.
   */
  rows: Omit<FeeRowProps, 'copy'>[];
  copy: FeeSheetCopy;
  /**
   * The texts serve as React keys, so they must differ from one another; the tabs remove repeats
   * before passing them.
   */
  disclosures?: string[];
  /**
   * Comes last and gets no divider from the card, so the footer has to bring one.
   */
  footer?: ReactNode;
}

/** Payment methods with what each costs, and who says so. */
export function FeeCard({ rows, copy, disclosures = [], footer }: FeeCardProps) {
  const styles = useThemedStyles(sheet);
  return (
    <View style={styles.card}>
      <Row justifyContent="space-between" style={styles.header}>
        <Label.Sm color={SECONDARY_COLOR}>{copy.paymentMethodHeader}</Label.Sm>
        <Label.Sm color={SECONDARY_COLOR}>{copy.transactionFeeHeader}</Label.Sm>
      </Row>
      <Divider />
      <Rows>
        {rows.map((row) => (
          <FeeRow key={`${row.entry.paymentMethod}-${row.entry.paymentMethodReadable}`} {...row} copy={copy} />
        ))}
      </Rows>
      {disclosures.map((disclosure) => (
        <FeeDisclosure key={disclosure} disclosure={disclosure} />
      ))}
      {footer}
    </View>
  );
}

/**
 * Used by the card, the row and the disclosure, each of which calls `useThemedStyles` for itself,
 * so no styles are passed between them. The header may wrap, which puts its two titles on separate
 * lines when they do not fit side by side.
 */
const sheet = createThemedStyleSheet({
  card: {
    borderRadius: 'radius:radius-lg',
    borderWidth: 'stroke:stroke-sm',
    borderColor: 'theme:element/foreground/contour/divider',
    paddingHorizontal: 16,
  },
  header: { flexWrap: 'wrap', gap: 12, paddingVertical: 12 },
  tile: {
    width: 48,
    height: 36,
    borderWidth: 'stroke:stroke-xs',
    borderColor: 'theme:element/foreground/contour/outline-alternate',
  },
  disclosure: { paddingVertical: 12 },
});
