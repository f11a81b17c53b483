import { Divider } from '@kit/layout/Divider';
import { Row, type RowProps } from '@kit/layout/Row';
import { Box, type BoxProps } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';

export const HeaderRow = (props: RowProps) => (
  <Row justifyContent="space-between" {...props} style={[styles.headerRow, props.style]} />
);
export const HeaderColumn = (props: BoxProps) => (
  <Box gap="between-3xs" {...props} style={[styles.headerColumn, props.style]} />
);

// The sheets that list purchases.
export const sheetListStyles = StyleSheet.create({
  content: { paddingHorizontal: 20, paddingBottom: 40 },
  emptyText: { textAlign: 'center' },
});
export const TitleContainer = (props: BoxProps) => <Box gap="between-3xs" pb="padding-xl" {...props} />;
export const RowSeparator = () => <Divider />;
export const ListRowSeparator = ({ isLast }: { isLast: boolean }) => (isLast ? null : <RowSeparator />);
export const NoTransactionContainer = (props: BoxProps) => (
  <Box alignItems="center" justifyContent="center" gap="between-md" {...props} style={[styles.empty, props.style]} />
);

// The sheet of one purchase.
export const SheetContent = (props: BoxProps) => <Box gap="between-2xl" {...props} />;
export const HeaderContainer = (props: BoxProps) => <Box gap="between-lg" {...props} />;
export const AmountDateContainer = (props: BoxProps) => <Box gap="between-3xs" {...props} />;
export const ContentContainer = (props: BoxProps) => <Box gap="between-xl" {...props} />;
export const ButtonContainer = (props: BoxProps) => <Box gap="between-sm" pt="padding-md" {...props} />;

const styles = StyleSheet.create({
  headerRow: { flex: 1, flexWrap: 'wrap', columnGap: 12 },
  headerColumn: { flexShrink: 1 },
  empty: { minHeight: 240 },
});
