import { ProgressiveRows } from '@app/shared/offers/ProgressiveRows';
import type { CategoryFilters, DynamicFilterDefinition } from '@core/features/categories/types';
import type { VelloraOfferRecord } from '@core/features/member-day/types';
import { ZelkCategory } from '@core/features/placements/types';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { CoreImage } from '@kit/images/CoreImage';
import { type QueryResult, QueryView } from '@kit/screen/QueryView';
import { Caret } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ExclusivityLockup } from '../parts';
import { CategoryFilterBar } from './CategoryFilterBar';
import { campaignIdsFromCategoryFiltersState, categoryFilterBarContent } from './campaign-filters';

const FilterSheet = lazyPart(() => import('@app/shared/listing-filters/FilterSheet'));

/** One choice for each category that has offers. */
function describeFilter(offers: readonly VelloraOfferRecord[]): DynamicFilterDefinition {
  const categories = new Map(offers.flatMap(({ category }) => (category ? [[category.key, category.name]] : [])));
  return {
    key: 'campaignCategory',
    displayName: 'Category',
    controlType: 'multiSelect',
    options: [...categories].map(([key, displayName]) => ({
      key,
      displayName,
      campaignIds: offers.filter(({ category }) => category?.key === key).map(({ id }) => id),
    })),
  };
}

function OfferRow({ offer }: { offer: VelloraOfferRecord }) {
  const { navigateTo } = useZelkNavigation();
  const { slug, title, description, imageUrl, isVelloraExclusive } = offer;
  return (
    <InteractiveRow
      onPress={() => navigateTo('VelloraOffer', { slug })}
      leading={<CoreImage source={{ uri: imageUrl }} alt="" style={styles.picture} />}
      middle={
        <Box gap="between-2xs">
          <Strong.Xxs>{title}</Strong.Xxs>
          <ExclusivityLockup description={description} isVelloraExclusive={isVelloraExclusive} />
        </Box>
      }
      trailing={<Caret />}
    />
  );
}

function FilteredOffers({ offers }: { offers: VelloraOfferRecord[] }) {
  const [categories, setCategories] = useState<readonly string[]>([]);
  const [isFilterOpen, setFilterOpen] = useState(false);
  const definitions = [describeFilter(offers)];
  // The choice stays when other offers arrive: those of the next month, or once the drops have loaded.
  const chosen = offers.filter(({ category }) => category && categories.includes(category.key));
  const filters: CategoryFilters =
    chosen.length > 0 ? { campaignCategory: [...categories], campaignIds: chosen.map(({ id }) => id) } : {};
  const campaignIds = campaignIdsFromCategoryFiltersState(filters);
  const shown = campaignIds.length > 0 ? offers.filter(({ id }) => campaignIds.includes(id)) : offers;
  return (
    <View>
      <View style={styles.bar}>
        <CategoryFilterBar
          campaignIds={campaignIds}
          content={categoryFilterBarContent(filters, definitions)}
          onFilterPress={() => setFilterOpen(true)}
        />
      </View>
      <SearchCount search={campaignIds.join()} count={shown.length} />
      <ProgressiveRows>
        {shown.map((offer) => (
          <OfferRow key={offer.id} offer={offer} />
        ))}
      </ProgressiveRows>
      {isFilterOpen && (
        <Suspense fallback={null}>
          <FilterSheet
            title="Category"
            category={ZelkCategory.VELLORA}
            definitions={definitions}
            initialFilters={filters}
            onApply={({ campaignCategory = [] }) => setCategories(campaignCategory)}
            onClosed={() => setFilterOpen(false)}
          />
        </Suspense>
      )}
    </View>
  );
}

interface Props {
  query: QueryResult<VelloraOfferRecord[]>;
  /** The drops are on the page already: not for guests, nor when they failed to load. */
  hasDrops: boolean;
}

/** The month's offers. */
export function OfferList({ query, hasDrops }: Props) {
  const currentData = query.currentData?.filter(({ isDrop }) => !isDrop || !hasDrops);
  // The month's offers are all among the drops, so none are missing.
  if (query.currentData?.length && currentData?.length === 0) return null;
  return (
    <Box gap="between-sm">
      <SectionHeading title="This month’s offers" />
      <QueryView
        query={{ ...query, currentData }}
        errorTitle="We couldn’t load the offers"
        empty={
          <EmptyState
            icon="vellora-regular"
            title="The next offers are on their way"
            text="Check back closer to the 1st."
          />
        }
      >
        {(offers) => <FilteredOffers offers={offers} />}
      </QueryView>
    </Box>
  );
}

const styles = StyleSheet.create({
  /** The bar brings the page's margin. */
  bar: { marginLeft: -LAYOUT.body['margin-standard'] },
  picture: { width: 72, height: 72, borderRadius: 14 },
});
