import { getErrorMessage } from '@core/services/errors/error-checks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingRows } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { getFlightTimelineNodeDetails, getHotelTimelineNodeDetails } from '@travel/itinerary/node-texts';
import { tripPlannerStrings } from '@travel/texts/trips';
import type { TripChatMessage } from '@travel/trips/recommendations';
import { getAdvisorNote, getAgentMessageData, listChatMessages } from '@travel/trips/recommendations-chat';
import {
  flightRecommendationToBookingSummary,
  hotelRecommendationToBookingSummary,
} from '@travel/trips/recommendations-details';
import { countOpenChoices, getItineraryItemRecommendationState } from '@travel/trips/recommendations-groups';
import {
  buildNonEditPreviewEntries,
  describeUnpriced,
  getBookableItemGroups,
  getRecommendationsSummary,
  getSplashScreenImages,
  hasNoAcceptedRecommendations,
} from '@travel/trips/recommendations-proposal';
import { useRequestAdvisorMutation } from '@travel/trips/requests';
import {
  ChatMessageSource,
  type ItineraryItem,
  ManagedBy,
  RecommendationReviewState,
  type Trip,
} from '@travel/trips/types';
import { View } from 'react-native';
import { getNodeIcon } from '../../parts/timeline';
import { useAdvisorTabState } from './use-advisor-chat';

const OFFERINGS: { icon: IconToken; text: string }[] = [
  { icon: 'airplane-tilt-regular', text: 'Flights that fit your day' },
  { icon: 'bed-regular', text: 'Hotels they know' },
  { icon: 'fork-knife-regular', text: 'Tables and tickets' },
];

/** What an advisor does, and the way to one. */
export function AdvisorIntroduction({ trip, onContact }: { trip: Trip; onContact: () => void }) {
  const styles = useThemedStyles(themedStyles);
  const { navigation } = useZelkNavigation();
  const [requestAdvisor, { isLoading }] = useRequestAdvisorMutation();
  const { handleError } = useErrorHandler();

  async function contact() {
    try {
      if (trip.managedBy !== ManagedBy.ADVISOR) await requestAdvisor({ tripId: trip.id }).unwrap();
      if (navigation.isFocused()) onContact();
    } catch (error) {
      handleError({
        error,
        trackingCode: TravelTrackingEvents.TRIP_REQUEST_ADVISOR_ERROR,
        trackingScreen: TravelTrackingScreens.TRIP,
        errorMessage: getErrorMessage(error, tripPlannerStrings.UNABLE_TO_REQUEST_ADVISOR),
      });
    }
  }

  return (
    <Card>
      <Box gap="between-xl" alignItems="center">
        <View style={styles.badge}>
          <Icon token="headset-regular" size="content-md" color="action/foreground/content/on-context" />
        </View>
        <Box gap="between-xs" alignItems="center">
          <Heading.Sm style={styles.centered}>Plan it with a travel advisor</Heading.Sm>
          <Secondary.Sm style={styles.centered}>
            Tell them what you like. They’ll send ideas for {trip.destination?.name ?? 'your trip'}, and you only book
            what you love.
          </Secondary.Sm>
        </Box>
        <View style={styles.offerings}>
          {OFFERINGS.map(({ icon, text }) => (
            <View key={text} style={styles.offering}>
              <Icon token={icon} size="content-xs" />
              <Secondary.Sm style={{ flexShrink: 1 }}>{text}</Secondary.Sm>
            </View>
          ))}
        </View>
        <Button
          content="Contact an advisor"
          size="large"
          behavior="fill"
          isLoading={isLoading}
          onPress={() => void contact()}
        />
      </Box>
    </Card>
  );
}

/** What an idea would bring to the trip: "Fly from New York to Rome". */
function describeIdea({ flightRecommendation, hotelRecommendation, activity }: ItineraryItem): string {
  if (flightRecommendation) {
    return getFlightTimelineNodeDetails(flightRecommendationToBookingSummary(flightRecommendation))?.title ?? '';
  }
  if (hotelRecommendation) {
    return getHotelTimelineNodeDetails(hotelRecommendationToBookingSummary(hotelRecommendation)).title;
  }
  return activity?.title ?? '';
}

/** One line for each choice of a new proposal. */
function ProposalPreview({ trip }: { trip: Trip }) {
  const ideas = (trip.itinerary?.items ?? []).filter(
    (item) => getItineraryItemRecommendationState(item) === RecommendationReviewState.USER_REVIEW,
  );
  return (
    <Box gap="between-xs">
      {buildNonEditPreviewEntries(ideas).map(({ item }) => (
        <Box key={item.id} flexDirection="row" gap="between-sm">
          <Icon token={getNodeIcon(item)} size="content-xs" color={SECONDARY_COLOR} style={{ marginTop: 3 }} />
          <Secondary.Sm style={{ flex: 1 }}>{describeIdea(item)}</Secondary.Sm>
        </Box>
      ))}
    </Box>
  );
}

function ProposalCard({ trip }: { trip: Trip }) {
  const styles = useThemedStyles(themedStyles);
  const { navigateTo } = useZelkNavigation();
  const { formattedBalanceDue, unpricedCount, approvedCount, suggestionsCount } = getRecommendationsSummary(trip);
  const openCount = countOpenChoices(trip);
  const pictures = getSplashScreenImages(trip).slice(0, 3);
  const isNew = hasNoAcceptedRecommendations(trip);
  const countIdeas = (count: number) => pluralizeUnit({ count, singularUnitName: 'idea', showCount: true });
  // Dinners and tours have no price here, and can't be booked in the app.
  const [accepted, nextStep] =
    getBookableItemGroups(trip).bookableItems.length > 0
      ? [formattedBalanceDue, 'Book when you’re ready.']
      : [countIdeas(approvedCount), 'Your advisor can reserve what you accepted.'];
  if (approvedCount + suggestionsCount === 0) return null;
  return (
    <Card>
      <Box gap="between-lg">
        {pictures.length > 0 && (
          <View style={styles.pictures}>
            {pictures.map((uri) => (
              <CoreImage key={uri} source={{ uri }} style={styles.picture} alt="" />
            ))}
          </View>
        )}
        <Box gap="between-2xs">
          <Heading.Sm>{isNew ? 'Your proposal is ready' : `${accepted} accepted so far`}</Heading.Sm>
          {unpricedCount > 0 && <Secondary.Sm>{describeUnpriced(unpricedCount)}</Secondary.Sm>}
          <Secondary.Sm>
            {openCount > 0 ? `${countIdeas(openCount)} to review` : `You’ve made every choice. ${nextStep}`}
          </Secondary.Sm>
        </Box>
        {isNew && <ProposalPreview trip={trip} />}
        <Button
          content={openCount > 0 ? 'Review proposal' : 'See proposal'}
          size="large"
          behavior="fill"
          onPress={() => navigateTo('TripProposal', { tripId: trip.id })}
        />
      </Box>
    </Card>
  );
}

function describeMessage(message: TripChatMessage): string {
  const { text, hotel, flight } = getAgentMessageData(message);
  const words = text ?? getAdvisorNote(message) ?? hotel?.name ?? (flight ? 'A flight for you' : 'New message');
  return message.messageSource === ChatMessageSource.FROM_USER ? `You: ${words}` : words;
}

/** The advisor's part of a trip: their proposal and the chat. */
export function AdvisorTab({ trip }: { trip: Trip }) {
  const { navigateTo } = useZelkNavigation();
  const { shouldDisplayChat, isLoadingChatHistory, contactAdvisor, history } = useAdvisorTabState({ tripId: trip.id });
  const openChat = () => navigateTo('TripAdvisorChat', { tripId: trip.id });

  if (isLoadingChatHistory) return <LoadingRows />;
  if (history.isError && !history.currentData) {
    return (
      <Box gap="between-2xl">
        {/* It came with the trip. */}
        <ProposalCard trip={trip} />
        <ErrorState title="We couldn’t load your advisor" onRetry={history.refetch} error={history.error} />
      </Box>
    );
  }
  // After a trip is planned with an advisor, their first message takes a moment.
  const hasAdvisor = shouldDisplayChat || trip.managedBy === ManagedBy.ADVISOR;
  if (!hasAdvisor) {
    const contact = () => {
      contactAdvisor();
      openChat();
    };
    return <AdvisorIntroduction trip={trip} onContact={contact} />;
  }
  const { messages = [], advisor } = history.currentData ?? {};
  const [latest] = listChatMessages(messages);
  return (
    <Box gap="between-2xl">
      <ProposalCard trip={trip} />
      <RowGroup title="Your advisor">
        <LinkRow
          icon="chat-circle-regular"
          title={advisor?.name ?? 'Your travel advisor'}
          note={latest ? describeMessage(latest) : 'Say hello and tell them what you like.'}
          maxLines={2}
          onPress={openChat}
        />
      </RowGroup>
    </Box>
  );
}

const themedStyles = createThemedStyleSheet({
  badge: {
    width: 58,
    height: 58,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 29,
    backgroundColor: 'theme:action/background/context',
  },
  centered: { textAlign: 'center' },
  offerings: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 16, rowGap: 8 },
  offering: { flexDirection: 'row', alignItems: 'center', gap: 6, flexShrink: 1 },
  pictures: { flexDirection: 'row', gap: 8 },
  picture: { flex: 1, height: 96, borderRadius: 12 },
});
