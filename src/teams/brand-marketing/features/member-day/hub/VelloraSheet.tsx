/*
 * Builds the member day page in two stages, so that late answers don't move what a member is about
 * to press. Skeletons stand in while the period, the game, the placements or the offers load; then
 * the hero, the game tile and the drops appear. The offer list and the sections after it follow
 * when the drops' own offers, the collaborations and the letter no longer hold them back. When the
 * member day starts on the open page, offers and placements are read again.
 */
import { PLXDisclaimers } from '@app/shared/offers/PLXDisclaimers';
import { useGetCurrentSundrelGameQuery } from '@app/teams/brand-marketing/features/game/requests';
import SundrelTile from '@app/teams/brand-marketing/features/game/SundrelTile';
import { useGetVelloraPeriodQuery } from '@core/features/member-day/requests';
import { useVellora } from '@core/features/member-day/use-vellora';
import { useVelloraConditionalFilter } from '@core/features/member-day/use-vellora-conditional-filter';
import { useAppDispatch } from '@core/features/store/hooks';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { useScreenPresentationContext } from '@kit/surfaces/insets/screen-presentation';
import { StyleSheet, View } from 'react-native';
import { useGetCollaborationsQuery } from '../requests';
import { useVelloraHub, useVelloraOffers } from '../use-record';
import { CollaborationStack } from './CollaborationStack';
import { HubHero } from './HubHero';
import { MoreToDo } from './MoreToDo';
import { OfferList } from './OfferList';
import { useMemberDayStart } from './use-member-day-start';
import { useDrops, VelloraDrops } from './VelloraDrops';

/** The member day: its countdown, drops, offers, guests and stories. */
export function VelloraSheet() {
  const { velloraPeriod } = useVellora();
  const { isVellora } = useVelloraConditionalFilter(velloraPeriod);
  const offers = useVelloraOffers();
  const hub = useVelloraHub();
  // The rest object holds exactly placements and onPlacementChange, the two props of VelloraDrops,
  // and is spread into it below. A new field returned by useDrops would land there too unless it
  // is taken out here.
  const { hasDrops, isLoading: areDropsLoading, areOffersLoading, ...drops } = useDrops();
  // Each of them brings something that would push another offer under the finger.
  const loading = [
    useGetVelloraPeriodQuery().isLoading,
    useGetCurrentSundrelGameQuery().isLoading,
    areDropsLoading,
    !offers.currentData && !offers.isError,
  ];
  // The array calls its query hooks on every render; joined with || a true flag would skip the
  // later ones and break React's rules of hooks. areOffersLoading isn't in it, because it ends
  // with a report from a renderer, and those mount only after this wait.
  const isWaiting = useBriefWait(loading.some(Boolean));
  const areGuestsLoading = useGetCollaborationsQuery().isLoading;
  // A failed request leaves currentData undefined, so without the isError check the letter would
  // count as loading for good.
  const isLetterLoading = hub.currentData === undefined && !hub.isError;
  // The drops take more room than their placeholders. The guests and the letter lie above the videos.
  const isRestWaiting = useBriefWait(areOffersLoading || areGuestsLoading || isLetterLoading);
  // Members look at the countdown the night before, and come back to the next month's offers.
  useAppState(offers.refetch);
  const dispatch = useAppDispatch();
  // The placements aren't refetched by hand: invalidating their tag makes the mounted queries that
  // provide it load again. The callback is new on each render, which is fine, as the hook wraps it
  // in an effect event and its effect depends on hasStarted alone.
  useMemberDayStart(velloraPeriod, () => {
    offers.refetch();
    dispatch(zelkApiSlice.util.invalidateTags([ZelkApiSliceTags.SCREEN_PLACEMENTS]));
  });
  const { isModal } = useScreenPresentationContext();
  return (
    <Page title="Vellora" leave={isModal ? 'close' : 'back'} testID="vellora-hub">
      {isWaiting && (
        <LoadingState>
          <Skeleton height={340} borderRadius={24} />
          <Skeleton height={168} borderRadius={24} />
        </LoadingState>
      )}
      {!isWaiting && (
        <View style={styles.sections}>
          <HubHero period={velloraPeriod} isVellora={isVellora} />
          <SundrelTile />
          <VelloraDrops {...drops} />
          {!isRestWaiting && (
            <>
              <OfferList query={offers} hasDrops={hasDrops} />
              <CollaborationStack />
              <MoreToDo offers={offers.currentData ?? []} hub={hub.currentData} />
              <PLXDisclaimers />
            </>
          )}
        </View>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({ sections: { gap: 36 } });
