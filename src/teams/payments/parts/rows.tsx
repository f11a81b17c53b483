import { toCurrencyString } from '@core/services/format/shared-formatters';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { InteractiveRow, type InteractiveRowProps } from '@kit/controls/rows/InteractiveRow';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body, Heading, Label } from '@kit/typography/families';
import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

export const QUIET = 'element/foreground/content/on-surface-alternate' satisfies ColorToken;

export const caret = <Icon token="caret-right-regular" size="content-xs-h" color={QUIET} />;

interface SectionHeadingProps {
  title: string;
  link?: string;
  onPress?: () => void;
}

export const SectionHeading = ({ title, link, onPress }: SectionHeadingProps) => (
  <Row justifyContent="space-between" style={styles.heading}>
    <Heading.Sm style={styles.shrinks}>{title}</Heading.Sm>
    {link && <ButtonLink content={link} onPress={onPress} style={styles.level} />}
  </Row>
);

interface ItemRowProps extends Omit<InteractiveRowProps, 'leading' | 'middle' | 'variant'> {
  icon: IconToken;
  title: string;
  note?: ReactNode;
}

/** An icon, a name and what there is to know about it. */
export const ItemRow = ({ icon, title, note, ...rest }: ItemRowProps) => (
  <InteractiveRow
    leading={<Thumbnail icon={icon} />}
    middle={
      <View>
        <Heading.Xxs>{title}</Heading.Xxs>
        {typeof note === 'string' ? <Body.Xs color={QUIET}>{note}</Body.Xs> : note}
      </View>
    }
    {...rest}
  />
);

/** An amount at the end of a row, over what belongs to it. */
export const RowAmount = ({ amount, note, color = QUIET }: { amount: string; note?: string; color?: ColorToken }) => (
  <View style={styles.amount}>
    <Heading.Xxs tabular>{amount}</Heading.Xxs>
    {note && (
      <Body.Xs tabular color={color}>
        {note}
      </Body.Xs>
    )}
  </View>
);

/** Rows with a line between them. */
export const Rows = ({ children }: { children: ReactNode }) =>
  Children.toArray(children).map((row, index) => (
    <View key={(row as { key?: string }).key ?? index}>
      {index > 0 && <Divider />}
      {row}
    </View>
  ));

/** What is taken off: "−$100.00" */
export const takenOff = (amount: number) => `−${toCurrencyString(amount)}`;

interface AmountLineProps {
  label: ReactNode;
  /** A text, or what stands there while the amount isn't known. */
  amount: ReactNode;
  color?: ColorToken;
}

export const AmountLine = ({ label, amount, color }: AmountLineProps) => (
  <Row justifyContent="space-between" style={styles.line}>
    {typeof label === 'string' ? (
      <Label.Sm color={QUIET} style={styles.shrinks}>
        {label}
      </Label.Sm>
    ) : (
      label
    )}
    {typeof amount === 'string' ? (
      <Label.Sm tabular color={color}>
        {amount}
      </Label.Sm>
    ) : (
      amount
    )}
  </Row>
);

const styles = StyleSheet.create({
  level: { alignSelf: 'center' },
  shrinks: { flexShrink: 1 },
  heading: { gap: 12, minHeight: 28 },
  line: { gap: 16, paddingVertical: 5 },
  amount: { alignItems: 'flex-end' },
});
