import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Row } from '@kit/layout/Row';
import { SplitRow } from '@kit/layout/SplitRow';
import { Rows } from '@kit/screen/rows';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useHasLargerText, useIsNarrow } from '@kit/typography/larger-text';
import { type ReactElement, type ReactNode, useCallback } from 'react';
import { FlatList, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { NoTransactionContainer } from './list-pieces';

interface TransactionCardProps {
  /** Its two ends. */
  header: ReactNode;
  children: ReactNode;
}

/** A section's purchases under their header. */
const TransactionCard = ({ header, children }: TransactionCardProps) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <Row justifyContent="space-between" style={styles.header}>
      {header}
    </Row>
    <Rows>{children}</Rows>
  </Card>
);

interface ListItemProps {
  icon?: IconToken;
  /** The purchase's texts. */
  children: ReactNode;
  trailing?: ReactNode;
  onPress?: () => void;
}

const ICON_WIDTH = 52;

function ListItem({ icon = 'pill-bottle-regular', children, trailing, onPress }: ListItemProps) {
  const isNarrow = useIsNarrow();
  const hasLargerText = useHasLargerText();
  return (
    <SplitRow end={trailing} edges={isNarrow ? 0 : ICON_WIDTH} style={[styles.item, hasLargerText && styles.tall]}>
      <PressTarget onPress={onPress} style={styles.pressable} pressedStyle={styles.pressed}>
        {!isNarrow && <Thumbnail icon={icon} />}
        <Box flex={1} gap="between-3xs">
          {children}
        </Box>
      </PressTarget>
    </SplitRow>
  );
}

interface EmptyListState {
  iconName: IconToken;
  message: string;
}

export const EmptyIconContainer = ({ children }: { children: ReactNode }) => (
  <Box bg="element/background/container" radius="radius-max" style={styles.emptyIcon}>
    {children}
  </Box>
);

const ListEmpty = ({ iconName, message }: EmptyListState) => (
  <NoTransactionContainer>
    <EmptyIconContainer>
      <Icon token={iconName} size="content-md" />
    </EmptyIconContainer>
    <Strong.Xs style={styles.centered}>{message}</Strong.Xs>
  </NoTransactionContainer>
);

interface TransactionListProps<Item> {
  items: readonly Item[];
  renderItem: (item: Item, index: number, isLast: boolean) => ReactElement | null;
  /** Scrolls along. */
  header?: ReactElement;
  emptyState?: EmptyListState;
  containerStyle?: StyleProp<ViewStyle>;
}

function TransactionList<Item>({ items, renderItem, header, emptyState, containerStyle }: TransactionListProps<Item>) {
  const count = items.length;
  const render = useCallback(
    ({ item, index }: { item: Item; index: number }) => renderItem(item, index, index === count - 1),
    [renderItem, count],
  );
  return (
    <FlatList
      keyboardShouldPersistTaps="handled"
      data={items}
      renderItem={render}
      keyExtractor={(_, index) => String(index)}
      ListHeaderComponent={header}
      ListEmptyComponent={emptyState && <ListEmpty {...emptyState} />}
      contentContainerStyle={[styles.list, containerStyle]}
    />
  );
}

/** How purchases are listed in the wallet and in its sheets. */
export const Transaction = { Card: TransactionCard, ListItem, FlatList: TransactionList };

const styles = StyleSheet.create({
  header: { gap: 12, minHeight: 36 },
  item: { columnGap: 12, minHeight: 68 },
  /** Keeps what went below clear of the next row. */
  tall: { paddingBottom: 10 },
  pressable: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10, borderRadius: 12 },
  pressed: { opacity: 0.6 },
  emptyIcon: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center' },
  centered: { textAlign: 'center' },
  list: { flexGrow: 1 },
});
