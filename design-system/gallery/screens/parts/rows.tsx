/*
 * Supplies the list pieces that gallery screens put together: headings, item rows, amounts and the
 * dividers between rows. None holds state; callers pass text and fill the trailing slot, for which
 * the caret and RowAmount are made. Rows maps over its children, so it needs an array or at least
 * two JSX children, and it keys them by position, which suits lists whose order stays the same.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonLink } from '../../../controls/buttons/ButtonLink';
import { InteractiveRow, type InteractiveRowProps } from '../../../controls/rows/InteractiveRow';
import { Thumbnail } from '../../../controls/thumbnails/Thumbnail';
import { Icon } from '../../../icons/Icon';
import type { IconToken } from '../../../icons/icon-token';
import { Divider } from '../../../layout/Divider';
import { Row } from '../../../layout/Row';
import type { ColorToken } from '../../../theme/color-tokens';
import { Body, Heading, Label } from '../../../typography/families';

export const caret = <Icon token="caret-right-regular" size="content-xs-h" />;

/**
 * The title may shrink and wrap, so a long one does not push the link out of the row.
 */
export function SectionHeading({ title, link }: { title: string; link?: string }) {
  return (
    <Row justifyContent="space-between" style={styles.heading}>
      <Heading.Sm style={styles.shrinks}>{title}</Heading.Sm>
      {link && <ButtonLink content={link} onPress={() => {}} />}
    </Row>
  );
}

/**
 * The picked props pass straight through to InteractiveRow. They are spread last, so it is this
 * type that keeps a caller from replacing the leading and middle slots ItemRow fills.
 */
interface ItemRowProps extends Pick<InteractiveRowProps, 'trailing' | 'onPress' | 'accessibilityLabel'> {
  icon: IconToken;
  title: string;
  note: string;
}

const quiet = 'element/foreground/content/on-surface-alternate';

export const ItemRow = ({ icon, title, note, ...rest }: ItemRowProps) => (
  <InteractiveRow
    leading={<Thumbnail icon={icon} />}
    middle={
      <View style={styles.texts}>
        <Heading.Xxs>{title}</Heading.Xxs>
        <Body.Xs color={quiet}>{note}</Body.Xs>
      </View>
    }
    {...rest}
  />
);

/** An amount at the end of a row, over what belongs to it. */
export const RowAmount = ({ amount, note }: { amount: string; note?: string }) => (
  <View style={styles.amount}>
    <Heading.Xxs tabular>{amount}</Heading.Xxs>
    {note && (
      <Body.Xs tabular color={quiet}>
        {note}
      </Body.Xs>
    )}
  </View>
);

/** Rows with a line between them. */
export const Rows = ({ children }: { children: ReactNode[] }) =>
  children.map((row, index) => (
    <View key={index}>
      {index > 0 && <Divider />}
      {row}
    </View>
  ));

interface AmountLineProps {
  label: string;
  amount: string;
  color?: ColorToken;
}

/**
 * Only the label shrinks, so the amount keeps its full width. Tabular figures have equal widths,
 * which lines up the digits of amounts stacked above each other.
 */
export const AmountLine = ({ label, amount, color }: AmountLineProps) => (
  <Row justifyContent="space-between" style={styles.line}>
    <Label.Sm color={quiet} style={styles.shrinks}>
      {label}
    </Label.Sm>
    <Label.Sm tabular color={color}>
      {amount}
    </Label.Sm>
  </Row>
);

const styles = StyleSheet.create({
  shrinks: { flexShrink: 1 },
  heading: { gap: 12, marginTop: 28, marginBottom: 4, minHeight: 28 },
  line: { gap: 16, paddingVertical: 5 },
  /** Keeps large text off the lines between rows. */
  texts: { paddingVertical: 8 },
  amount: { alignItems: 'flex-end' },
});
