import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { Box } from '@kit/styles/Box';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body, Heading } from '@kit/typography/families';
import { Children, Fragment, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

/** What goes off the price. */
export const DISCOUNT_COLOR: ColorToken = 'element/foreground/content/on-surface-status';
export const QUIET: ColorToken = 'element/foreground/content/on-surface-alternate';

interface SummaryRowProps {
  label: string;
  value: string;
  valueColor?: ColorToken;
}

export const SummaryRow = ({ label, value, valueColor }: SummaryRowProps) => (
  <Row justifyContent="space-between" style={styles.summary}>
    <Body.Md style={styles.label}>{label}</Body.Md>
    <Heading.Xs
      tabular
      weight="standard"
      numberOfLines={1}
      color={valueColor ?? 'element/foreground/content/on-surface'}
      style={styles.value}
    >
      {value}
    </Heading.Xs>
  </Row>
);

/** Rows of a card with a line between them. */
export const Rows = ({ children }: { children: ReactNode }) =>
  Children.toArray(children).map((row, index) => (
    <Fragment key={(row as { key?: string }).key ?? index}>
      {index > 0 && <Divider />}
      {row}
    </Fragment>
  ));

/** What went wrong with a choice, beside the choice. */
export const ChoiceError = ({ children }: { children?: string }) =>
  children ? (
    <Box role="alert" pb="padding-xl">
      <Body.Xs color="validation/foreground/content/error">{children}</Body.Xs>
    </Box>
  ) : null;

const styles = StyleSheet.create({
  summary: { gap: 16, paddingVertical: 5 },
  label: { flexShrink: 1 },
  value: { flexShrink: 0 },
});
