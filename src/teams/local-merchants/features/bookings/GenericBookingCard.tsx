import { keepLostBookingRead } from '@app/shared/notices/lost-bookings-read';
import { useFitnessNavigation } from '@core/features/fitness/navigation';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Caret } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { describeBooking, getLostBookingId, isDiningBooking, isExperienceBooking } from './rules';
import type { GenericBooking } from './types';

const PICTURE_SIZE = 84;

/** Where a press leads. A table has no page of its own. */
function useOpenBooking(booking: GenericBooking) {
  const { navigateTo } = useZelkNavigation();
  const { goToFitnessClass } = useFitnessNavigation();
  if (isDiningBooking(booking)) return undefined;
  const lostId = getLostBookingId(booking);
  if (isExperienceBooking(booking)) {
    return () => {
      if (!lostId) return navigateTo('ExperienceBookings');
      keepLostBookingRead(lostId);
      navigateTo('ExperienceDetail', { id: booking.data.experienceId });
    };
  }
  const { class: item, isVelloraSeat } = booking.data;
  return () => goToFitnessClass({ zelkClassId: item.zelkClassId, isForVellora: isVelloraSeat });
}

export function GenericBookingCard({ booking, cardMarginLeft }: { booking: GenericBooking; cardMarginLeft: number }) {
  const { newTheme } = useZelkTheme();
  const { navigateTo } = useZelkNavigation();
  const open = useOpenBooking(booking);
  const { icon, imageUrl, title, when, place } = describeBooking(booking, useTimestamp({ every: MINUTE_MS }));
  return (
    <PressTarget
      testID={`booking-${booking.type}`}
      onPress={open}
      pressedStyle={styles.pressed}
      style={[
        styles.card,
        {
          marginLeft: cardMarginLeft,
          backgroundColor: newTheme.color['element/background/surface'],
          borderColor: newTheme.color['element/foreground/contour/divider'],
        },
      ]}
    >
      <Box aria-hidden bg="element/background/container" style={styles.picture}>
        {imageUrl ? (
          <CoreImage source={{ uri: imageUrl }} width={PICTURE_SIZE} height={PICTURE_SIZE} style={styles.picture} />
        ) : (
          <Icon token={icon} color={SECONDARY_COLOR} />
        )}
      </Box>
      <View style={styles.texts}>
        <Label.Xs color="action/foreground/content/context">{when}</Label.Xs>
        <Strong.Xxs numberOfLines={2}>{title}</Strong.Xxs>
        <Secondary.Xs numberOfLines={1}>{place}</Secondary.Xs>
        {isDiningBooking(booking) && (
          <View style={styles.link}>
            <ButtonLink
              content="View restaurant"
              size="small"
              onPress={() => navigateTo('RestaurantDetails', { merchantId: booking.data.merchant.id })}
            />
          </View>
        )}
      </View>
      {open && <Caret />}
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: PICTURE_SIZE + 20,
    // Up to the page's margin.
    marginRight: 8,
    padding: 10,
    paddingRight: 14,
    borderRadius: 17,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  pressed: { opacity: 0.8 },
  picture: {
    width: PICTURE_SIZE,
    height: PICTURE_SIZE,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  texts: { flex: 1, gap: 2 },
  link: { alignItems: 'flex-start' },
});
