import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { Button } from '@kit/controls/buttons/Button';
import { CoreImage } from '@kit/images/CoreImage';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { MissingRecord } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useTextScale } from '@kit/typography/text-scale';
import { useTextColumn } from '@kit/typography/use-text-column';
import { getTravelDatesString } from '@travel/dates';
import { travelStrings } from '@travel/texts/travel';
import {
  chooseShownItem,
  countOpenChoices,
  getFlightAlternativeThumbnails,
  getFlightRecDateKey,
  getGroupedActivityItems,
  getGroupedFlightItems,
  getGroupedHotelItems,
  getHotelAlternativeThumbnails,
  getItemRecommendation,
  getOtherOptions,
  type RecommendationGroup,
  splitRecommendedItems,
} from '@travel/trips/recommendations-groups';
import {
  computeProposalTabInfos,
  describeUnpriced,
  getBookableItemGroups,
  getRecommendationsSummary,
  getTabItems,
  type RefreshedPrice,
} from '@travel/trips/recommendations-proposal';
import { type ItineraryItem, RecommendationReviewState, type Trip } from '@travel/trips/types';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SearchFloatingPill } from '../../hotel-search/parts/SearchFloatingPill';
import { BookingSheet } from '../parts/BookingSheet';
import { PricedCard } from '../parts/PricedCard';
import { ProposalMap } from '../parts/ProposalMap';
import { ProposalTabs } from '../parts/ProposalTabs';
import { getItemName, RecommendationCard, toRecommendationParams } from '../parts/RecommendationCard';
import { DeclineSheet, ReviewButtons } from '../parts/review';
import { TripView } from '../parts/TripView';
import { usePricedTrip } from '../use-rec';
import { useReview } from '../use-review';
import { useTrip } from '../use-trip';

interface ChoiceProps {
  tripId: string;
  onPriced: (id: string, price: RefreshedPrice) => void;
  group: RecommendationGroup;
  thumbnails?: (shownId: string) => string[];
  reviews: ReturnType<typeof useReview>;
  onOpen: (item: ItineraryItem) => void;
  onDecline: (item: ItineraryItem) => void;
}

/** What “options” takes at the usual text size. */
const OPTIONS_WIDTH = 50;

function Choice({ tripId, onPriced, group, thumbnails, reviews, onOpen, onDecline }: ChoiceProps) {
  const item = chooseShownItem(group);
  const pictures = thumbnails?.(getItemRecommendation(item)?.id ?? '') ?? [];
  const others = getOtherOptions(group, item).length;
  const minWidth = OPTIONS_WIDTH * useTextScale();
  const card = {
    item,
    isPreferred: group.alternatives.length > 0 && item === group.mainItem,
    onPress: () => onOpen(item),
    footer: (
      <Box gap="between-md">
        {others > 0 && (
          <View style={styles.others}>
            {pictures.slice(0, 3).map((uri) => (
              <CoreImage key={uri} source={{ uri }} style={styles.thumbnail} alt="" />
            ))}
            <Secondary.Xs style={[styles.fill, { minWidth }]}>
              {pluralizeUnit({ count: others, singularUnitName: 'more option', showCount: true })}
            </Secondary.Xs>
            <Button
              content="Compare"
              accessibilityLabel={`Compare options for ${getItemName(item)}`}
              size="small"
              treatment="ghost"
              onPress={() => onOpen(item)}
            />
          </View>
        )}
        <ReviewButtons item={item} name={getItemName(item)} reviews={reviews} onDecline={() => onDecline(item)} />
      </Box>
    ),
  };
  const hasPrice = item.flightRecommendation || item.hotelRecommendation;
  return hasPrice ? <PricedCard {...card} tripId={tripId} onPriced={onPriced} /> : <RecommendationCard {...card} />;
}

function getFlightDates(trip: Trip): string {
  const [flight] = splitRecommendedItems(trip.itinerary?.items ?? []).flights;
  const [out, back] = flight ? getFlightRecDateKey(flight.flightRecommendation).split('|') : [];
  return getTravelDatesString(out, back);
}

function ProposalFooter({ trip, onBook }: { trip: Trip; onBook: () => void }) {
  const { formattedBalanceDue, unpricedCount, approvedCount } = getRecommendationsSummary(trip);
  // What can't be booked in the app stands in the sheet, too, with what to do instead.
  const { bookableItems, offlineItems } = getBookableItemGroups(trip);
  const hasAccepted = bookableItems.length + offlineItems.length > 0;
  const column = useTextColumn();
  return (
    <View style={styles.footer}>
      <View style={column}>
        <Strong.Sm tabular>{formattedBalanceDue}</Strong.Sm>
        {unpricedCount > 0 && <Secondary.Xs>{describeUnpriced(unpricedCount)}</Secondary.Xs>}
        <Secondary.Xs aria-live="polite">
          {approvedCount} accepted • {countOpenChoices(trip)} to review
        </Secondary.Xs>
      </View>
      <Box gap="between-sm" style={styles.book}>
        <Button
          content="Book"
          size="large"
          behavior="fill"
          offReason={!hasAccepted && 'Accept an idea first'}
          onPress={onBook}
        />
      </Box>
    </View>
  );
}

const TITLE = 'Your proposal';
const errorTitle = 'We couldn’t load your advisor’s ideas';

function Proposal({ trip: loadedTrip }: { trip: Trip }) {
  const { trip, onPriced } = usePricedTrip(loadedTrip);
  const { navigateTo } = useZelkNavigation();
  const reviews = useReview(trip.id);
  const { query } = useTrip(trip.id);
  const declineSheet = useRef<SheetHandle>(null);
  const bookingSheet = useRef<SheetHandle>(null);
  const [declined, setDeclined] = useState<ItineraryItem>();
  const [view, setView] = useState<'list' | 'map'>('list');
  const [visitedIds, setVisitedIds] = useState<ReadonlySet<string>>(new Set());
  const [wantedId, setWantedId] = useState<string>();

  const ids = computeProposalTabInfos(trip, undefined).map(({ id }) => id);
  const selectedId = wantedId !== undefined && ids.includes(wantedId) ? wantedId : (ids[0] ?? '');
  const reviewedIds = new Set([...visitedIds].filter((id) => id !== selectedId));
  const hasIdeas = (tabId: string) => Object.values(getTabItems(trip, tabId)).some(({ length }) => length > 0);
  // Once all of a part is booked or reserved, nothing is left to accept there.
  const tabs = computeProposalTabInfos(trip, selectedId, reviewedIds).map((tab) =>
    hasIdeas(tab.id) ? tab : { ...tab, state: 'default' as const, statusText: undefined },
  );
  const { flights, hotels, restaurants, activities } = getTabItems(trip, selectedId);
  const hasItems = getRecommendationsSummary(trip);
  const isEmpty = hasItems.approvedCount + hasItems.suggestionsCount === 0 && flights.length + hotels.length === 0;

  const open = (item: ItineraryItem) => navigateTo('TripRecommendation', toRecommendationParams(trip.id, item));
  function decline(item: ItineraryItem) {
    setDeclined(item);
    declineSheet.current?.open();
  }
  function select(id: string) {
    setVisitedIds(new Set([...visitedIds, selectedId]));
    setWantedId(id);
  }

  const choiceProps = {
    tripId: trip.id,
    onPriced,
    reviews,
    onOpen: open,
    onDecline: decline,
  };
  const toChoices = (groups: RecommendationGroup[]) =>
    groups.map((group) => <Choice key={group.mainItem.id} group={group} {...choiceProps} />);
  const sections = [
    {
      title: 'Flights',
      choices: getGroupedFlightItems(flights).map((group) => (
        <Choice
          key={group.mainItem.id}
          group={group}
          thumbnails={(shownId) => getFlightAlternativeThumbnails(group, shownId)}
          {...choiceProps}
        />
      )),
    },
    {
      title: 'Stay',
      choices: getGroupedHotelItems(hotels).map((group) => (
        <Choice
          key={group.mainItem.id}
          group={group}
          thumbnails={(shownId) => getHotelAlternativeThumbnails(group, shownId)}
          {...choiceProps}
        />
      )),
    },
    { title: travelStrings.DINING, choices: toChoices(getGroupedActivityItems(restaurants)) },
    { title: 'Things to do', choices: toChoices(getGroupedActivityItems(activities)) },
  ].filter(({ choices }) => choices.length > 0);

  if (isEmpty) {
    return (
      <PageFrame title={TITLE}>
        <Box px="padding-4xl" pt="padding-3xl">
          <MissingRecord
            query={query}
            errorTitle={errorTitle}
            empty={
              <EmptyState
                icon="sparkle-regular"
                title="Nothing to review right now"
                text="Your advisor’s next ideas will show up here."
                action={{
                  label: 'Message your advisor',
                  onPress: () => navigateTo('TripAdvisorChat', { tripId: trip.id }),
                }}
              />
            }
          />
        </Box>
      </PageFrame>
    );
  }
  return (
    <PageFrame title={TITLE} footer={<ProposalFooter trip={trip} onBook={() => bookingSheet.current?.open()} />}>
      <ProposalTabs tabs={tabs} selectedId={selectedId} dates={getFlightDates(trip)} onSelect={select} />
      <View style={styles.fill}>
        {view === 'map' ? (
          <ProposalMap
            key={selectedId}
            trip={trip}
            tabId={selectedId}
            onOpen={({ type, id }) =>
              navigateTo('TripRecommendation', { tripId: trip.id, kind: type, recommendationId: id })
            }
          />
        ) : (
          // Each part starts at its top.
          <PageContent key={selectedId}>
            {sections.map(({ title, choices }) => (
              <Box key={title} gap="between-md">
                <SectionHeading title={title} />
                {choices}
              </Box>
            ))}
            {sections.length === 0 && trip.itinerary?.items && (
              <EmptyState
                icon="sparkle-regular"
                title="Nothing to review here"
                text="Your advisor’s next ideas for this part of the trip will show up here."
              />
            )}
            {/* The footer counts ideas that only the itinerary places. */}
            {!trip.itinerary?.items && (
              <ErrorState
                title={errorTitle}
                onRetry={query.refetch}
                isRetrying={query.isFetching}
                error={query.error}
              />
            )}
            <View style={styles.pillSpace} />
          </PageContent>
        )}
        <View style={styles.pill}>
          <SearchFloatingPill view={view} onChangeView={setView} />
        </View>
      </View>
      <DeclineSheet
        ref={declineSheet}
        itemId={declined?.id}
        name={declined ? getItemName(declined) : ''}
        onDecline={async (note) =>
          declined !== undefined && reviews.review(declined, RecommendationReviewState.USER_REJECTED, note)
        }
      />
      <BookingSheet ref={bookingSheet} trip={trip} />
    </PageFrame>
  );
}

/** Everything that the advisor proposes for a trip, to accept or decline. */
export default function ProposalScreen({ route }: ScreenProps<'TripProposal'>) {
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <TripView tripId={route.params.tripId} title={TITLE}>
        {(trip) => <Proposal trip={trip} />}
      </TripView>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  others: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  thumbnail: { width: 32, height: 32, borderRadius: 8 },
  pill: { position: 'absolute', left: 0, right: 0, bottom: 16, pointerEvents: 'box-none' },
  pillSpace: { height: 56 },
  footer: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16 },
  book: { minWidth: 128, maxWidth: '100%', marginLeft: 'auto' },
});
