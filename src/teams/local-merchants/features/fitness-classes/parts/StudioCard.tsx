import { toBenefitText } from '@app/shared/offers/benefit-text';
import { OfferImage } from '@app/shared/offers/card-content';
import { useOfferActions } from '@app/shared/offers/use-offer-actions';
import { toFitnessClassItem } from '@core/features/fitness/class-records';
import type { useFitnessClassStates } from '@core/features/fitness/class-state';
import { formatListedClassTime, getClassStart } from '@core/features/fitness/class-times';
import { useFitnessClassNavigation } from '@core/features/fitness/navigation';
import type { NearbyClassesArgs } from '@core/features/fitness/requests';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import type { FitnessPartner } from '@core/features/fitness/use-fitness-partner';
import { getPlxTimeSlotConciergeMessage } from '@core/features/placements/concierge-texts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { type FitnessStudio, formatStudioToOffer } from '../feed/studios';
import { FavoriteButton, useFavoriteToggle } from './FavoriteButton';

const IMAGE_SIZE = 72;

type ClassStates = Pick<ReturnType<typeof useFitnessClassStates>, 'getState' | 'findBooking'>;

interface ClassTimeProps {
  item: FitnessClassRecord;
  states: ClassStates;
  /** Hands a class that can't be booked to the concierge. */
  onAsk: () => void;
}

/** Names the class under its time. */
function ClassTime({ item, states, onAsk }: ClassTimeProps) {
  const { bookClass } = useFitnessClassNavigation();
  const classItem = toFitnessClassItem(item);
  const state = states.getState(classItem);
  const isClosed = state === 'NO_SPOTS_AVAILABLE' || state === 'VELLORA_CLASS_NOT_BOOKABLE';
  const isFull = state === 'NO_SPOTS_AVAILABLE' && classItem.availableSpots === 0;
  const color = isClosed ? SECONDARY_COLOR : 'element/foreground/content/on-surface';
  const isBooked = state === 'BOOKED';
  const openNote = isBooked ? 'Booked' : item.title;
  const closedNote = isFull ? 'Full' : 'Unavailable';

  function press() {
    if (isClosed) onAsk();
    else bookClass(classItem, state, states.findBooking(item.zelkClassId)?.isVelloraSeat);
  }

  return (
    <PressTarget onPress={press}>
      <Box
        bg={isBooked ? 'action/background/context-container' : 'element/background/container'}
        radius="radius-md"
        px="padding-xl"
        py="padding-md"
        style={styles.slot}
      >
        <Label.Sm weight="emphasis" tabular color={color}>
          {formatListedClassTime(item)}
        </Label.Sm>
        <Secondary.Xs numberOfLines={1}>{isClosed ? closedNote : openNote}</Secondary.Xs>
      </Box>
    </PressTarget>
  );
}

interface Props {
  studio: FitnessStudio;
  partner?: FitnessPartner;
  states: ClassStates;
  args: NearbyClassesArgs;
  /** The day of the classes, on which the studio's page opens too. */
  day: CalendarDate;
}

/** A studio with the times of its classes. */
export const StudioCard = memo(function StudioCard({ studio, partner, states, args, day }: Props) {
  const { navigateTo } = useZelkNavigation();
  const toggleFavorite = useFavoriteToggle(args);
  const hasPicture = !useIsWidestText();
  const offer = formatStudioToOffer(studio, partner, { isVelloraUI: false });
  const { merchant, displayConfig } = offer;
  const openPage = () =>
    merchantCatalogId &&
    navigateTo('Merchant', { merchantId: merchantCatalogId, useCatalogId: true, visit: { classDay: day } });
  const { ask } = useOfferActions(offer, 'MERCHANT', openPage);
  const { merchantCatalogId, imageUrl, classes } = studio;
  const distance = merchant?.distance && `${merchant.distance.value} mi`;
  return (
    <Box pb="padding-3xl" testID={`studio-${studio.brand}`}>
      <InteractiveRow
        onPress={merchantCatalogId ? openPage : undefined}
        leading={
          hasPicture && (
            <OfferImage url={imageUrl ?? merchant?.assets?.coverImageUrl} width={IMAGE_SIZE} style={styles.image} />
          )
        }
        middle={
          <View>
            <Strong.Xs>{studio.locationName}</Strong.Xs>
            <Secondary.Xs>{[merchant?.subcategory, distance].filter(Boolean).join(' · ')}</Secondary.Xs>
            <Label.Sm color="visual/accent/accent-primary">
              {toBenefitText(displayConfig?.inlineSmallTitle ?? '')}
            </Label.Sm>
          </View>
        }
        trailing={<FavoriteButton studio={studio} onPress={() => void toggleFavorite(studio)} />}
      />
      <HorizontalScroller
        role="group"
        aria-label={`Classes at ${studio.locationName}`}
        contentContainerStyle={styles.slots}
      >
        {classes.map((item) => (
          <ClassTime
            key={item.zelkClassId}
            item={item}
            states={states}
            onAsk={() => {
              const time = getClassStart(item)?.format('YYYY-MM-DDTHH:mm:ssZ') ?? '';
              ask?.(getPlxTimeSlotConciergeMessage(offer, { time }));
            }}
          />
        ))}
      </HorizontalScroller>
    </Box>
  );
});

const styles = StyleSheet.create({
  image: { width: IMAGE_SIZE, height: IMAGE_SIZE, borderRadius: 12, overflow: 'hidden' },
  slots: { gap: 8 },
  slot: { minWidth: 96, maxWidth: 160 },
});
