/*
 * Lists the flights that a booked trip can be moved to and leads from a pick to the checkout of
 * the change. The search results are grouped for the leg being chosen, and each group becomes one
 * card, priced by its cheapest entry. When both legs change, the outbound pick is kept in state
 * and the same screen then lists the returns; otherwise one pick is enough. When the search fails,
 * the booking itself is read to tell a booking that has changed from an ordinary error.
 */
import { useAppDispatch } from '@core/features/store/hooks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useIsFocused } from '@react-navigation/native';
import { isInactiveBookingStatus } from '@travel/bookings/status';
import { TravelApiPattern } from '@travel/errors/codes';
import {
  refreshAfterFlightPayment,
  useGetFlightBookingQuery,
  useSearchFlightChangesQuery,
} from '@travel/flights/booking-requests';
import { FlightChangeType } from '@travel/flights/change/enums';
import { groupChangeOffers, groupChangeOffersForReturn } from '@travel/flights/change/offers';
import type { FlightChangeRequest, FlightChangeResults } from '@travel/flights/change/types';
import { getFlightDate } from '@travel/flights/slice-texts';
import { flightChangeStrings } from '@travel/texts/flights';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { TravelErrorState } from '../../../parts/TravelErrorState';
import { FlightCard } from '../../flight-search/parts/FlightCard';
import { FlightPrice } from '../../flight-search/parts/FlightPrice';
import { FlightNoResultsView, FlightsLoadingView } from '../../flight-search/parts/indicators';
import { getCheapestEntry, getLegSlice } from '../../flight-search/rules';
import { useRefreshOnRefusal } from '../../travel-checkout/use-refresh-on-refusal';

interface FailureProps {
  request: FlightChangeRequest;
  error: unknown;
  /**
   * The result is ignored, so the refetch of a query can be passed as it is.
   */
  onRetry: () => unknown;
}

function ChangeFailed({ request: { bookingId, slices }, error, onRetry }: FailureProps) {
  const goBack = useNavigationGoBack();
  const { currentData: booking, isFetching } = useGetFlightBookingQuery(bookingId);
  const booked = booking?.slices?.map(({ id }) => id);
  // One requested slice that the booking lacks is enough: a search for s1 against booked slices s2
  // and s3 counts as replaced. Without booked slices to compare, the status alone decides.
  const isReplaced = booked && slices.some(({ sliceId }) => !booked.includes(sliceId));
  // Also waits while a booking at hand is read again, as the older copy could still list the
  // requested slices.
  if (isFetching) return <FlightsLoadingView />;
  // On another phone, for example. The refusal alone would read as if the fare allowed no changes.
  if (isReplaced || isInactiveBookingStatus(booking?.status)) {
    return (
      <EmptyState
        role="alert"
        icon="airplane-tilt-regular"
        title="Your booking has changed"
        action={{ label: 'View booking', onPress: goBack }}
      />
    );
  }
  return (
    <Box px="padding-4xl">
      <TravelErrorState
        error={error}
        apiPattern={TravelApiPattern.FLIGHTS}
        title="We couldn’t load other flights"
        onRetry={onRetry}
      >
        <ButtonLink content={flightChangeStrings.GO_BACK} onPress={goBack} style={styles.back} />
      </TravelErrorState>
    </Box>
  );
}

/**
 * Gives the grouping below the same shape while a search is loading, has failed or has no data.
 */
const NO_RESULTS: FlightChangeResults = { offers: [], passengers: [] };

/** Other flights for a booking, priced as the difference to what was paid. */
export default function FlightChangeSearchScreen({ route }: ScreenProps<'FlightChangeSearch'>) {
  const { changeType, requestParams, returnDate } = route.params;
  const { navigateTo } = useZelkNavigation();
  const dispatch = useAppDispatch();
  const { currentData, isFetching, error, refetch } = useSearchFlightChangesQuery(requestParams);
  useRefreshOnRefusal(error, () => dispatch(refreshAfterFlightPayment()));
  // A repeated search can still hold earlier data, so loading and failure both empty the list,
  // which brings up the empty state.
  const results = isFetching || error || !currentData ? NO_RESULTS : currentData;
  // Only the id is kept. While a search is repeated the results are empty, so outboundOfferId is
  // undefined and the screen is back at the outbound step. It moves on by itself only if the new
  // results hold the same id.
  const [chosenId, setChosenId] = useState<string>();
  // A repeated search has other offers.
  const outboundOfferId = results.offers.find(({ offerId }) => offerId === chosenId)?.offerId;

  // Two picks need a return date. With BOTH but no return date, isOutbound stays true and the
  // first pick goes straight to the checkout.
  const choosesBoth = changeType === FlightChangeType.BOTH && returnDate !== undefined;
  // A change of the return alone keeps the booked outbound flight in every offer.
  const isOutbound = choosesBoth ? !outboundOfferId : changeType !== FlightChangeType.RETURN;
  // In a change of the return alone nothing was picked before, so the first offer supplies the
  // outbound flight that they all share.
  const offers = isOutbound
    ? groupChangeOffers(results)
    : groupChangeOffersForReturn(results, outboundOfferId ?? results.offers[0]?.offerId ?? '');

  const isFocused = useIsFocused();
  // Back leads from the return flights to the outbound ones. A checkout on top may leave altogether.
  useStepBack(isFocused && outboundOfferId !== undefined, () => setChosenId(undefined));

  // The first of two picks only switches the list. The id sent to the checkout is that of the last
  // pick.
  function choose(offerId: string) {
    if (choosesBoth && isOutbound) setChosenId(offerId);
    else navigateTo('FlightChangeCheckout', { offerId });
  }

  const shownSlice = offers[0] && getLegSlice(offers[0], isOutbound);
  // Loading is asked first, so a retry replaces the error with the loading view at once.
  const emptyState = () => {
    if (isFetching) return <FlightsLoadingView />;
    return error ? <ChangeFailed request={requestParams} error={error} onRetry={refetch} /> : <FlightNoResultsView />;
  };

  // The key differs between the two steps, so React mounts a new page and the returns don't open
  // at the scroll position of the outbound list.
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <PageFrame
        key={isOutbound ? 'outbound' : 'return'}
        title={isOutbound ? 'Choose a new flight' : 'Choose a new return'}
        testID="flight-changes"
      >
        <PageList
          data={offers}
          keyExtractor={({ groupId }) => groupId}
          ItemSeparatorComponent={Gap}
          ListEmptyComponent={emptyState()}
          ListHeaderComponent={
            shownSlice ? (
              <Box px="padding-4xl" pt="padding-md" pb="padding-xl" gap="between-2xs">
                <Strong.Xs>
                  {getFlightDate({ slice: shownSlice })} • {shownSlice.origin.iataCode} to{' '}
                  {shownSlice.destination.iataCode}
                </Strong.Xs>
                <Secondary.Sm>Prices show the difference from what you paid, including any airline fee.</Secondary.Sm>
              </Box>
            ) : null
          }
          contentContainerStyle={{ paddingBottom: 32 }}
          renderItem={({ item }) => {
            const slice = getLegSlice(item, isOutbound);
            // All offers keep the booked fare.
            const entry = getCheapestEntry(item, isOutbound);
            if (!slice || !entry) return null;
            // The entry that gives the price also gives the offer id, so the card leads to the
            // offer whose price it shows.
            return (
              <FlightCard
                slice={slice}
                logoUrl={slice.segments[0]?.marketingCarrier?.logoSymbolUrl}
                price={<FlightPrice changeEntry={entry} isSignedIn isRoundTrip={item.isRoundTrip} />}
                onPress={() => choose(entry.offerId)}
              />
            );
          }}
        />
      </PageFrame>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ back: { alignSelf: 'center' } });

/**
 * Declared outside the screen so that its identity is stable; an inline component would be mounted
 * anew on every render.
 */
const Gap = () => <Box pb="padding-xl" />;
