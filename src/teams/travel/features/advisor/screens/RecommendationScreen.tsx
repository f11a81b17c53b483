import { toConciergePickup } from '@concierge/open/pickup';
import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useCardWidth } from '@kit/layout/use-card-width';
import { Page } from '@kit/screen/Page';
import { MissingRecord } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import {
  getGroupedActivityItems,
  getGroupedFlightItems,
  getGroupedHotelItems,
  getItemRecommendation,
  splitRecommendedItems,
} from '@travel/trips/recommendations-groups';
import {
  buildFlightPickup,
  buildHotelPickup,
  getTravelPickupPrompts,
  type TravelPickup,
} from '@travel/trips/recommendations-map';
import { type ItineraryItem, RecommendationReviewState, type Trip } from '@travel/trips/types';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { StateBadge } from '../parts/cards';
import { PricedCard } from '../parts/PricedCard';
import { getItemName, RecommendationCard, toRecommendationParams } from '../parts/RecommendationCard';
import { DeclineSheet, ReviewButtons, SaidDecision } from '../parts/review';
import { TripView } from '../parts/TripView';
import { getFlightPrice, getHotelPrice, useBooking } from '../use-booking';
import { usePricedTrip } from '../use-rec';
import { useReview } from '../use-review';
import { useTrip } from '../use-trip';

/** The options of the choice that the recommendation belongs to. */
function findOptions(trip: Trip, isWanted: (item: ItineraryItem) => boolean): ItineraryItem[] {
  const { flights, hotels, activities } = splitRecommendedItems(trip.itinerary?.items ?? []);
  const groups = [
    ...getGroupedFlightItems(flights),
    ...getGroupedHotelItems(hotels),
    ...getGroupedActivityItems(activities),
  ];
  const options = groups.map(({ mainItem, alternatives }): ItineraryItem[] => [mainItem, ...alternatives]);
  return options.find((items) => items.some(isWanted)) ?? [];
}

function AskConcierge({ pickup }: { pickup: TravelPickup }) {
  const openConcierge = useOpenConcierge();
  const { imageUrl, thumbnailUrl, ...record } = pickup;
  const pictures = { imageUrl: imageUrl ?? undefined, thumbnailUrl: thumbnailUrl ?? undefined };
  return (
    <Button
      content="Ask the concierge"
      leftIcon="sparkle-regular"
      color="secondary"
      behavior="fill"
      onPress={() =>
        openConcierge({
          source: 'trip-recommendation',
          pickup: toConciergePickup({ ...record, ...pictures }, getTravelPickupPrompts(pickup.category)),
        })
      }
    />
  );
}

const getPicture = ({ flightRecommendation, hotelRecommendation, activityRecommendation }: ItineraryItem) =>
  flightRecommendation?.offerDetails.owner.logoSymbolUrl ??
  hotelRecommendation?.quoteDetails.hotelDetails.images?.[0]?.url ??
  activityRecommendation?.activityDetails.imageUrl ??
  '';

function getOptionNote({ flightRecommendation, hotelRecommendation, activity }: ItineraryItem) {
  if (flightRecommendation) return getFlightPrice(flightRecommendation);
  return hotelRecommendation ? getHotelPrice(hotelRecommendation) : (activity?.location?.name ?? '');
}

function getOptionName(item: ItineraryItem) {
  return item.flightRecommendation?.offerDetails.owner.name ?? getItemName(item);
}

const OPTION_WIDTH = 140;

interface OptionsProps {
  options: ItineraryItem[];
  shown: ItineraryItem;
  onSelect: (item: ItineraryItem) => void;
}

function Options({ options, shown, onSelect }: OptionsProps) {
  const styles = useThemedStyles(themedStyles);
  const width = useCardWidth(OPTION_WIDTH);
  return (
    <Box gap="between-sm">
      <SectionHeading title="Your options" />
      <View role="radiogroup" aria-label="Your options" style={styles.bleed}>
        <HorizontalScroller contentContainerStyle={styles.options}>
          {options.map((option) => (
            <PressTarget
              key={option.id}
              role="radio"
              aria-checked={option === shown}
              onPress={() => onSelect(option)}
              style={[styles.option, { width }, option === shown && styles.selected]}
              pressedStyle={styles.pressed}
            >
              <CoreImage source={{ uri: getPicture(option) }} style={styles.picture} alt="" />
              <Strong.Xxs numberOfLines={2}>{getOptionName(option)}</Strong.Xxs>
              <Secondary.Xs tabular numberOfLines={1}>
                {getOptionNote(option)}
              </Secondary.Xs>
              <View style={styles.optionBadge}>
                <StateBadge state={getItemRecommendation(option)?.state} />
              </View>
            </PressTarget>
          ))}
        </HorizontalScroller>
      </View>
    </Box>
  );
}

const TITLE = 'Recommendation';
const errorTitle = 'We couldn’t load this idea';

interface Wanted {
  kind: string;
  recommendationId: string;
}

function Recommendation({ trip: loadedTrip, wanted }: { trip: Trip; wanted: Wanted }) {
  const { trip, onPriced } = usePricedTrip(loadedTrip);
  const { query } = useTrip(trip.id);
  const reviews = useReview(trip.id);
  const { openingItemId, book } = useBooking(trip.id);
  const styles = useThemedStyles(themedStyles);
  const declineSheet = useRef<SheetHandle>(null);
  const [shownId, setShownId] = useState<string>();
  const options = findOptions(trip, (item) => {
    const { kind, recommendationId } = toRecommendationParams(trip.id, item);
    return kind === wanted.kind && recommendationId === wanted.recommendationId;
  });
  const shown =
    options.find(({ id }) => id === shownId) ??
    options.find((item) => toRecommendationParams(trip.id, item).recommendationId === wanted.recommendationId);

  if (!shown) {
    return (
      <Page title={TITLE}>
        <MissingRecord
          query={query}
          errorTitle={errorTitle}
          empty={
            trip.itinerary?.items ? (
              <EmptyState
                icon="calendar-x-regular"
                title="This idea is no longer in your proposal"
                text="You may have booked it already, or your advisor replaced it."
              />
            ) : (
              <ErrorState title={errorTitle} onRetry={query.refetch} error={undefined} />
            )
          }
        />
      </Page>
    );
  }
  const { flightRecommendation, hotelRecommendation } = shown;
  const name = getItemName(shown);
  return (
    <Page
      title={getOptionName(shown)}
      footer={
        <ReviewButtons
          item={shown}
          name={name}
          reviews={reviews}
          size="large"
          onDecline={() => declineSheet.current?.open()}
          next={
            (flightRecommendation || hotelRecommendation) && (
              <Button
                content="Book"
                accessibilityLabel={`Book ${name}`}
                size="large"
                style={styles.book}
                isLoading={openingItemId !== undefined}
                onPress={() => void book(shown)}
              />
            )
          }
        />
      }
    >
      {flightRecommendation || hotelRecommendation ? (
        <PricedCard tripId={trip.id} item={shown} onPriced={onPriced} />
      ) : (
        <RecommendationCard item={shown} />
      )}
      <SaidDecision key={shown.id} item={shown} />
      {options.length > 1 && <Options options={options} shown={shown} onSelect={({ id }) => setShownId(id)} />}
      {hotelRecommendation && <AskConcierge pickup={buildHotelPickup(hotelRecommendation)} />}
      {flightRecommendation && <AskConcierge pickup={buildFlightPickup(flightRecommendation)} />}
      <DeclineSheet
        ref={declineSheet}
        itemId={shown.id}
        name={name}
        onDecline={(note) => reviews.review(shown, RecommendationReviewState.USER_REJECTED, note)}
      />
    </Page>
  );
}

/** One recommendation with its current price, beside the other options for the same part of the trip. */
export default function RecommendationScreen({ route }: ScreenProps<'TripRecommendation'>) {
  const { tripId, ...wanted } = route.params;
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <TripView tripId={tripId} title={TITLE}>
        {(trip) => <Recommendation key={wanted.recommendationId} trip={trip} wanted={wanted} />}
      </TripView>
    </ThemeProvider>
  );
}

const themedStyles = createThemedStyleSheet({
  book: { flex: 1 },
  bleed: { marginHorizontal: -20 },
  options: { gap: 12, paddingHorizontal: 20, paddingVertical: 4 },
  option: {
    gap: 4,
    padding: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  selected: { borderColor: 'theme:element/foreground/content/on-surface' },
  pressed: { opacity: 0.8 },
  picture: { width: 44, height: 44, borderRadius: 10, marginBottom: 4 },
  optionBadge: { flexDirection: 'row' },
});
