import type { PartnerProduct } from '@core/features/storefront/types';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { PageList } from '@kit/screen/PageList';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Body, Label } from '@kit/typography/families';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { storefrontStrings } from '../texts';
import { ProductRow, toProductRows } from './ProductTile';

interface FooterProps {
  isLoadingMore: boolean;
  /** After more results have failed to load. */
  onRetryMore?: () => unknown;
}

export const SearchResultsFooter = ({ isLoadingMore, onRetryMore }: FooterProps) => (
  <View style={styles.footer}>
    {onRetryMore && <RetryButton color="secondary" size="small" onRetry={onRetryMore} />}
    {isLoadingMore && !onRetryMore && <ActivityIndicator />}
  </View>
);

export const NoResultsFound = () => (
  <View style={styles.empty}>
    <Label.Md>{storefrontStrings.NO_RESULTS_FOUND}</Label.Md>
  </View>
);

interface HeaderProps {
  onSortPress?: () => void;
  hideSortButton?: boolean;
}

export const SearchContentHeader = ({ onSortPress, hideSortButton = false }: HeaderProps) => (
  <View style={styles.header}>
    <Body.Sm color={SECONDARY_COLOR}>{storefrontStrings.PRODUCTS}</Body.Sm>
    {!hideSortButton && (
      <PressTarget onPress={() => onSortPress?.()} reach={10} style={styles.sort}>
        <Body.Sm color="action/foreground/content/context">{storefrontStrings.SORT}</Body.Sm>
        <Icon token="caret-down-bold" size="content-2xs-h" color="action/foreground/content/context" />
      </PressTarget>
    )}
  </View>
);

interface GridProps extends Partial<FooterProps> {
  products: readonly PartnerProduct[];
  header?: ReactElement;
  onEndReached?: () => void;
  onRefresh?: () => unknown;
}

/** Two products a row; a long list recycles its rows. */
export function ProductGrid(props: GridProps) {
  const { products, header, isLoadingMore = false, onRetryMore, onEndReached, onRefresh } = props;
  return (
    <PageList
      data={toProductRows(products)}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <ProductRow products={item.itemsInRow} />}
      ItemSeparatorComponent={null}
      ListHeaderComponent={header}
      ListFooterComponent={
        onEndReached && <SearchResultsFooter isLoadingMore={isLoadingMore} onRetryMore={onRetryMore} />
      }
      ListEmptyComponent={<NoResultsFound />}
      onEndReached={onEndReached}
      onRefresh={onRefresh}
    />
  );
}

const styles = StyleSheet.create({
  footer: { height: 100, alignItems: 'center', justifyContent: 'center' },
  empty: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 64 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingBottom: 12 },
  sort: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
