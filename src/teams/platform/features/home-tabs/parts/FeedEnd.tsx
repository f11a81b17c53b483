/*
 * Shows the fixed widgets at the end of the For you feed, but only once it is settled which cards
 * stand above “View status”. Three queries are watched together, and a skeleton takes the place of
 * the whole group while one of them is loading and the brief wait lasts.
 */
import { PLXDisclaimers } from '@app/shared/offers/PLXDisclaimers';
import { JoinAmbrelCard } from '@app/teams/brand-marketing/features/circle/parts/JoinAmbrelCard';
import { useIsAmbrel } from '@app/teams/brand-marketing/features/circle/use-membership';
import { VelloraCountdownTile } from '@app/teams/brand-marketing/features/member-day/VelloraCountdownTile';
import PlxPlacementWidgets from '@app/teams/member-rewards/features/placements/widgets/PlxPlacementWidgets';
import PlxZelkCardOffer, {
  useZelkCardOfferPlacement,
} from '@app/teams/member-rewards/features/placements/widgets/PlxZelkCardOffer';
import { useAuth } from '@core/features/auth/selectors';
import { useGetVelloraPeriodQuery } from '@core/features/member-day/requests';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { HeldBack } from '@kit/screen/loading';
import { LAYOUT } from '@kit/tokens/sizes';
import { StyleSheet, View } from 'react-native';
import { FeedSkeleton } from './FeedFromService';

/** What brings cards of its own above “View status” and the activity, which would move away from under the finger. */
function useAreCardsAwaited(): boolean {
  const memberDay = useGetVelloraPeriodQuery();
  const cardOffer = useZelkCardOfferPlacement();
  const circle = useIsAmbrel({ isAuthenticated: useAuth().isAuthenticated });
  // One loading query is enough to hold back the group. All three hooks run before this line, so
  // their requests go out side by side and not one after another.
  return useBriefWait(memberDay.isLoading || cardOffer.isLoading || circle.isLoading);
}

/** The fixed widgets below the placements of For you, and the footnotes. */
export default function FeedEnd() {
  return (
    <HeldBack isWaiting={useAreCardsAwaited()} placeholder={<FeedSkeleton />} gap="between-2xl">
      <VelloraCountdownTile />
      <PlxZelkCardOffer />
      <JoinAmbrelCard />
      <View style={styles.bleed}>
        <PlxPlacementWidgets />
      </View>
      <PLXDisclaimers />
    </HeldBack>
  );
}

/**
 * The negative margin lets the placement widgets reach past the standard page margin on both
 * sides, while their neighbors keep to it.
 */
const styles = StyleSheet.create({
  bleed: { marginHorizontal: -LAYOUT.body['margin-standard'] },
});
