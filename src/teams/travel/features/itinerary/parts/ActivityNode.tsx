/*
 * Shows one activity on the trip's timeline as a card that opens a sheet with its details. From
 * the sheet the member can get directions, edit the activity or remove it. Removal takes one of
 * two paths, depending on whether the activity came from the advisor, and both end in the same
 * toast and closing of the sheet. Editing hands over to the sheet that `TripActivitySheetProvider`
 * owns, so the node has to be rendered inside that provider.
 */
import { openMapsWithAddress } from '@app/shared/merchant/links';
import { ConfirmedAction } from '@app/shared/sheets/ConfirmedAction';
import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { useTask } from '@app/shared/tasks/use-task';
import { LinkifiedText } from '@concierge/message/text';
import { useAppDispatch } from '@core/features/store/hooks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { openLink } from '@core/services/links/open-link';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { showToast } from '@kit/toasts/show-toast';
import { formatBookedTime } from '@travel/dates';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { getActivityLocationDetails, getActivityTypeLabel } from '@travel/itinerary/activities';
import { travelStrings } from '@travel/texts/travel';
import { isRecommended } from '@travel/trips/recommendations-groups';
import { reloadTrips, useDeleteTripActivityMutation } from '@travel/trips/requests';
import type { ItineraryItem, TripActivity } from '@travel/trips/types';
import { useRef } from 'react';
import { View } from 'react-native';
import { TimelineNode } from '../../../parts/timeline';
import { useReview } from '../../advisor/use-review';
import { useTripActivitySheet } from './ActivitySheet';

const DetailRow = ({ icon, text }: { icon: IconToken; text: string }) => (
  <Box flexDirection="row" gap="between-2xs">
    <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} style={{ marginTop: 3 }} />
    <Secondary.Sm style={{ flex: 1 }}>{text}</Secondary.Sm>
  </Box>
);

/** The place's name, unless the title says it already, and its address. */
function getPlaceText(activity: TripActivity): string {
  const { fullAddress, locationName } = getActivityLocationDetails(activity) ?? {};
  // With the title “Visit”, the name “Museum” and the address “Rome” give “Museum, Rome”. The name
  // is dropped if it equals the title or already begins the address, as in “Museum, Rome”. An
  // address without a name also takes this branch, because every string starts with an empty one.
  // With neither, the result is an empty string, which callers test for.
  const name = locationName === activity.title || fullAddress?.startsWith(locationName ?? '') ? '' : locationName;
  return [name, fullAddress].filter(Boolean).join(', ');
}

interface Props {
  /** With the clock time that the member picked. */
  item: ItineraryItem;
  /**
   * Passed next to the item, whose own `activity` is optional, so the code here needn't check for
   * it.
   */
  activity: TripActivity;
  tripId: string;
}

interface DetailsProps extends Props {
  onEdit: () => void;
  onClose: () => void;
}

/**
 * Lives inside the sheet and leaves closing to its parent. The removal runs as a task, whose state
 * keeps the confirm button loading meanwhile.
 */
function ActivityDetails({ item, activity, tripId, onEdit, onClose }: DetailsProps) {
  const [deleteActivity] = useDeleteTripActivityMutation();
  const dispatch = useAppDispatch();
  const removal = useTask();
  const { review, pending } = useReview(tripId);
  const { handleError } = useErrorHandler();
  const place = getPlaceText(activity);
  // It came from the advisor's proposal and returns there.
  const isProposed = item.activityRecommendation !== undefined && item.activityRecommendation !== null;

  // Tells whether the activity was deleted. The mutation hands back its error as a value instead
  // of throwing it, so a failure is reported here and gives false.
  async function removeOwn(): Promise<boolean> {
    const { error } = await deleteActivity({ activityId: activity.id, tripId });
    if (!error) {
      // The sheet closes over an itinerary without it.
      await dispatch(reloadTrips());
      return true;
    }
    const [trackingCode, trackingScreen] = [TravelTrackingEvents.TRIP_ERROR, TravelTrackingScreens.TRIP];
    handleError({ error, trackingCode, trackingScreen });
    return false;
  }

  async function remove() {
    // Both paths resolve to whether the activity is gone. A suggestion is rejected, which leaves
    // it with the advisor, while the member's own activity is deleted.
    const isRemoved = await (isProposed ? review(item, 'USER_REJECTED') : removeOwn());
    // On failure the sheet stays open without a success message, so the member can try again.
    if (!isRemoved) return;
    showToast({ type: 'positive', animationType: 'TOP', title: travelStrings.DELETE_ITEM_SUCCESS });
    onClose();
  }

  // An item without a date, a place or a description leaves out that part. The button also shows
  // as loading while an answer to a suggestion is pending. Editing is offered just for activities
  // that didn't come from a proposal.
  return (
    <Box gap="between-xl">
      <Box gap="between-sm">
        <Strong.Md>{activity.title}</Strong.Md>
        {item.datetime !== '' && (
          <DetailRow icon="calendar-regular" text={formatBookedTime(item.datetime, 'dddd, MMMM D [at] h:mm A')} />
        )}
        {place !== '' && (
          <>
            <DetailRow icon="map-pin-regular" text={place} />
            <ButtonLink content="Get directions" onPress={() => openMapsWithAddress(place)} />
          </>
        )}
        {isRecommended(item) && (
          <DetailRow icon="info-regular" text="Not reserved yet. Your advisor can reserve it for you." />
        )}
        {activity.description && (
          <LinkifiedText selectable text={activity.description} onLinkPress={(url) => void openLink(url)} />
        )}
      </Box>
      <ButtonRow>
        <ConfirmedAction
          label="Remove"
          question="Remove this activity?"
          text={`“${activity.title}” will no longer be part of your trip.`}
          confirmLabel="Remove"
          isLoading={removal.isRunning || pending !== undefined}
          onConfirm={() => void removal.run(remove)}
        />
        {!isProposed && <Button content="Edit" size="large" behavior="fill" onPress={onEdit} />}
      </ButtonRow>
    </Box>
  );
}

/**
 * The card and the sheet are siblings tied together by the ref. The kind of activity heads both of
 * them, and the full title names the sheet for screen readers.
 */
export function ActivityNode(props: Props) {
  const { item, activity } = props;
  const styles = useThemedStyles(themedStyles);
  const sheet = useRef<SheetHandle>(null);
  const { editActivity } = useTripActivitySheet();
  const close = () => sheet.current?.close();
  // The details close before the form opens, so the two sheets aren't left on top of each other.
  // The whole item is passed on, because the form needs its date as well as the activity.
  function edit() {
    close();
    editActivity(item);
  }
  const kind = getActivityTypeLabel(activity.activityType);
  const place = getPlaceText(activity);
  // The card cuts the description to two lines; the sheet shows it in full, with links that can be
  // pressed. The “Not reserved” badge follows the same `isRecommended` rule as the hint in the
  // sheet, so the two agree.
  return (
    <>
      <TimelineNode
        time={formatBookedTime(item.datetime, 'h:mm A')}
        title={activity.title}
        content={
          <PressTarget
            role="button"
            onPress={() => sheet.current?.open()}
            style={styles.card}
            pressedStyle={styles.pressed}
          >
            <View style={styles.texts}>
              <View style={styles.head}>
                <Strong.Xxs>{kind}</Strong.Xxs>
                {isRecommended(item) && <Badge content="Not reserved" size="small" color="secondary" />}
              </View>
              {activity.description && <Secondary.Sm numberOfLines={2}>{activity.description}</Secondary.Sm>}
            </View>
            {place !== '' && <DetailRow icon="map-pin-regular" text={place} />}
          </PressTarget>
        }
      />
      <SheetPartial
        ref={sheet}
        accessibilityLabel={activity.title}
        head={<SheetCloseToolBar title={kind} onClose={close} />}
      >
        <ActivityDetails {...props} onEdit={edit} onClose={close} />
      </SheetPartial>
    </>
  );
}

/**
 * The head may wrap, so on a narrow card the badge moves below the kind instead of squeezing it.
 */
const themedStyles = createThemedStyleSheet({
  card: {
    gap: 8,
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  pressed: { opacity: 0.8 },
  texts: { gap: 6 },
  head: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 8 },
});
