import { Children, type ComponentProps, Fragment, isValidElement, type ReactNode } from 'react';
import { StyleSheet, type Text, View } from 'react-native';
import { InteractiveRow, type InteractiveRowProps } from '../controls/rows/InteractiveRow';
import { Thumbnail } from '../controls/thumbnails/Thumbnail';
import { Icon } from '../icons/Icon';
import type { IconToken } from '../icons/icon-token';
import { Divider } from '../layout/Divider';
import { Box } from '../styles/Box';
import { Card } from '../surfaces/cards/Card';
import type { ColorToken } from '../theme/color-tokens';
import { Label } from '../typography/families';
import { useHasLargerText } from '../typography/larger-text';
import { SectionHeading } from './SectionHeading';
import { SECONDARY_COLOR, Secondary, Strong } from './text';

/** Words that take no press, so that a phone's reader can say them at one stop with what they stand beside. */
export const isText = (part: ReactNode) =>
  isValidElement<ComponentProps<typeof Text>>(part) && typeof part.props.children === 'string' && !part.props.onPress;

/** Rows with dividers between them, directly on the page. */
export function Rows({ children }: { children: ReactNode }) {
  return (
    <View>
      {Children.toArray(children).map((row, index) => (
        <Fragment key={isValidElement(row) ? row.key : index}>
          {index > 0 && <Divider />}
          {row}
        </Fragment>
      ))}
    </View>
  );
}

interface RowGroupProps {
  title?: string;
  /** A link or small button beside the title. */
  action?: ReactNode;
  testID?: string;
  children: ReactNode;
}

/** Rows on a card, under an optional heading. */
export function RowGroup({ title, action, testID, children }: RowGroupProps) {
  return (
    <Box gap="between-sm" testID={testID}>
      {title && <SectionHeading title={title} action={action} />}
      <Card layout="dense" shadowMode="xSmallBottom">
        <View style={styles.flush}>
          <Rows>{children}</Rows>
        </View>
      </Card>
    </Box>
  );
}

export interface ItemRowProps extends Omit<InteractiveRowProps, 'middle' | 'variant'> {
  /** Shown as a thumbnail. Use `leading` for a picture or a logo. */
  icon?: IconToken;
  title: string;
  note?: ReactNode;
  /** Hides the title and the note, or the note alone, from session recordings. */
  mask?: boolean | 'note';
  /** Cuts the title and the note short, where members write them and may write a lot. */
  maxLines?: number;
}

/** The standard row: an icon, a title with a note, and anything at its end (`trailing`). */
export function ItemRow({ icon, title, note, mask, maxLines, ...row }: ItemRowProps) {
  return (
    <InteractiveRow
      isOneStop={typeof note !== 'object' && (!row.trailing || isText(row.trailing)) && !row.chin}
      leading={icon && <Thumbnail icon={icon} />}
      middle={
        <View>
          <Strong.Xxs mask={mask === true} numberOfLines={maxLines}>
            {title}
          </Strong.Xxs>
          {typeof note === 'string' ? (
            <Secondary.Xs mask={Boolean(mask)} numberOfLines={maxLines}>
              {note}
            </Secondary.Xs>
          ) : (
            note
          )}
        </View>
      }
      {...row}
    />
  );
}

/** Marks a row that opens something. */
export const Caret = () => <Icon token="caret-right-regular" size="content-xs-h" color={SECONDARY_COLOR} />;

interface LinkRowProps extends Omit<ItemRowProps, 'trailing'> {
  onPress: () => void;
  /** The row leads out of the app. */
  isExternal?: boolean;
}

/** A row that opens another screen. */
export function LinkRow({ isExternal = false, ...row }: LinkRowProps) {
  const mark = isExternal ? (
    <Icon token="arrow-up-right-regular" size="content-xs-h" color={SECONDARY_COLOR} />
  ) : (
    <Caret />
  );
  return <ItemRow {...row} trailing={mark} />;
}

interface AmountRowProps extends Omit<ItemRowProps, 'trailing'> {
  amount: string;
  /** Under the amount: points earned, or a status. */
  amountNote?: string;
  amountNoteColor?: ColorToken;
}

/** A row of a transaction or a balance. */
export function AmountRow({ amount, amountNote, amountNoteColor = SECONDARY_COLOR, ...row }: AmountRowProps) {
  return (
    <ItemRow
      isOneStop={typeof row.note !== 'object' && !row.chin}
      {...row}
      trailing={
        <View style={styles.amount}>
          <Strong.Xxs tabular>{amount}</Strong.Xxs>
          <Secondary.Xs tabular color={amountNoteColor}>
            {amountNote}
          </Secondary.Xs>
        </View>
      }
    />
  );
}

interface ValueLineProps {
  label: ReactNode;
  /** Text, or a skeleton while the value loads. */
  value: ReactNode;
  valueColor?: ColorToken;
  /** The line that the others add up to. */
  isTotal?: boolean;
  /** Hides the value from session recordings. */
  mask?: boolean;
}

/** One line of a receipt or a price breakdown. Stack these in a plain view, without dividers. */
export function ValueLine({ label, value, valueColor, isTotal = false, mask }: ValueLineProps) {
  const hasLargerText = useHasLargerText();
  const Words = isTotal ? Strong.Xs : Label.Sm;
  // What else stands here may have something to press.
  const isPlain = typeof label === 'string' && (typeof value === 'string' || isText(value));
  return (
    <View accessible={isPlain} style={[styles.line, hasLargerText && styles.wrapping]}>
      {typeof label === 'string' ? (
        <Words color={isTotal ? undefined : SECONDARY_COLOR} style={styles.label}>
          {label}
        </Words>
      ) : (
        <View style={styles.label}>{label}</View>
      )}
      {typeof value === 'string' ? (
        <Words tabular mask={mask} color={valueColor} style={[styles.value, !hasLargerText && styles.beside]}>
          {value}
        </Words>
      ) : (
        value
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  /** Rows have their own height, so they take back most of the card's padding. */
  flush: { marginVertical: -12 },
  amount: { alignItems: 'flex-end' },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', columnGap: 16, paddingVertical: 5 },
  /** With larger text, a value that has no room beside its label goes below. */
  wrapping: { flexWrap: 'wrap' },
  label: { flexShrink: 1, marginRight: 'auto' },
  value: { textAlign: 'right' },
  beside: { maxWidth: '65%' },
});
