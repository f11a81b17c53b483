import { CheckStatus } from '@core/features/dining/types';
import { Badge } from '@kit/controls/badges/Badge';
import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface LineItemProps {
  label: string;
  value?: string;
  /** In place of the value. */
  children?: ReactNode;
}

/** One row of a check. Amounts come formatted. */
export function LineItem({ label, value, children }: LineItemProps) {
  const column = useTextColumn();
  return (
    <View accessible={value !== undefined} style={styles.line}>
      <Heading.Xxs isHeading={false} weight="standard" style={column}>
        {label}
      </Heading.Xxs>
      {Children.count(children) > 0 ? (
        children
      ) : (
        <Heading.Xxs isHeading={false} weight="standard" tabular>
          {value}
        </Heading.Xxs>
      )}
    </View>
  );
}

interface FooterProps {
  /** All formatted. */
  subtotal: string;
  tax: string;
  total: string;
}

/** The totals of a check. */
export const ReceiptFooter = ({ subtotal, tax, total }: FooterProps) => (
  <View>
    <Divider style={styles.divider} />
    <LineItem label="Subtotal" value={subtotal} />
    <LineItem label="Tax" value={tax} />
    <LineItem label="Total" value={total} />
  </View>
);

/** Holds the items of a check; in simple mode without space of its own. */
export const StyledReceiptItemsContainer = ({
  simpleMode,
  children,
}: {
  simpleMode?: boolean;
  children: ReactNode;
}) => (
  <Box radius="radius-lg" p={simpleMode ? undefined : 'padding-4xl'}>
    {children}
  </Box>
);

export const DiningCheckBadge = ({ checkState }: { checkState?: CheckStatus }) =>
  checkState === CheckStatus.OPEN ? (
    <Badge size="XS" treatment="fill" shape="rounded" content="Open" color="success" leftIcon="circle-small-fill" />
  ) : (
    <Badge size="XS" treatment="fill" shape="rounded" content="Closed" color="secondary" leftIcon="circle-small-bold" />
  );

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 16,
    paddingVertical: 6,
  },
  divider: { marginBottom: 8 },
});
