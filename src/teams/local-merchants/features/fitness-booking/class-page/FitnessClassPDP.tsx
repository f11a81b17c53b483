import { LocationMiniMap } from '@app/shared/maps/LocationMiniMap';
import { openMapsWithLocation } from '@app/shared/merchant/links';
import { UnknownBookings } from '@app/shared/notices/UnknownBookings';
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { toFitnessClassItem, transformClassDetails } from '@core/features/fitness/class-records';
import { useFitnessClassState } from '@core/features/fitness/class-state';
import { getClassStart } from '@core/features/fitness/class-times';
import { EQUINOX_BRAND } from '@core/features/fitness/constants';
import { FitnessClassStateV2 } from '@core/features/fitness/enums';
import { ClickEventName, ComponentName } from '@core/features/fitness/events';
import { useFitnessClassNavigation } from '@core/features/fitness/navigation';
import { useGetFitnessClassByIdQuery } from '@core/features/fitness/requests';
import type { FitnessBookingRecord, FitnessClassRecord } from '@core/features/fitness/types';
import { useFitnessPartner } from '@core/features/fitness/use-fitness-partner';
import { isNotFound } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { LoadingState } from '@kit/screen/loading';
import { Page, type PageProps } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong, UsualPrice } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WithinEquinoxFlow } from '../../gym/flow/EquinoxFlowProvider';
import { useBookingLookUp } from '../checkout/booking-submission';
import { LostBookingNotice } from '../checkout/LostBookingNotice';
import { formatClassPrice } from '../class-price';
import { fitnessEventsOf } from '../events';
import { ConditionalThemeWrapper } from '../parts/ConditionalThemeWrapper';
import { CLASS_BUTTON_CONFIG_BY_STATUS } from './button-config';
import { FitnessClassDetailCard } from './FitnessClassDetailCard';
import { FitnessClassHeading } from './FitnessClassHeading';
import { FitnessManageBookingSheet } from './manage-sheets';

const events = fitnessEventsOf(ComponentName.ClassPage);
const { BOOKED, VELLORA_SEAT_BOOKABLE } = FitnessClassStateV2;

const HERO_HEIGHT = 180;

interface ClassProps {
  fitnessClass: FitnessClassRecord;
  bookingStatus: FitnessClassStateV2;
  lockedReason: string;
  booking?: FitnessBookingRecord;
}

const BookedConfirmation = () => (
  <Row style={styles.confirmation}>
    <Icon token="check-circle-fill" size="content-xl" color="visual/accent/accent-success" />
    <Strong.Sm color="validation/foreground/content/success" style={styles.words}>
      You’re all set
    </Strong.Sm>
  </Row>
);

function Sections({ fitnessClass, ...state }: ClassProps) {
  const { locationCoordinates: point, locationAddress, locationName, description, zelkClassId } = fitnessClass;
  const lookUp = useBookingLookUp(zelkClassId);
  const { fitnessPartner, isLoading } = useFitnessPartner(fitnessClass.brand);
  const { heroImage, additionalClassDetailDescription, benefits = [] } = fitnessPartner ?? {};
  const { contentSecondary } = useZelkTheme();
  const openMaps = point && (() => openMapsWithLocation(point.latitude, point.longitude, locationName));
  return (
    <>
      {isLoading && <Skeleton height={HERO_HEIGHT} borderRadius={16} />}
      {heroImage && <CoreImage source={{ uri: heroImage }} style={styles.hero} />}
      <FitnessClassHeading fitnessClass={fitnessClass} onLocationPress={openMaps} />
      <LostBookingNotice submission={lookUp} />
      {state.bookingStatus === BOOKED && <BookedConfirmation />}
      <FitnessClassDetailCard fitnessClass={fitnessClass} {...state} />
      {(description || additionalClassDetailDescription) && (
        <Box gap="between-sm">
          <Divider />
          <SectionHeading title="About the class" />
          {description && <Secondary.Md>{description}</Secondary.Md>}
          {additionalClassDetailDescription && (
            <Markdown color={contentSecondary}>{additionalClassDetailDescription}</Markdown>
          )}
        </Box>
      )}
      {benefits.length > 0 && (
        <Box gap="between-sm">
          <Divider />
          <SectionHeading title="Your member benefits" />
          <Rows>
            {benefits.map(({ id, title, description: note }) => (
              <ItemRow key={id} icon="gift-regular" title={title ?? ''} note={note} />
            ))}
          </Rows>
        </Box>
      )}
      {point && (
        <LocationMiniMap
          coordinate={point}
          address={locationAddress ?? locationName ?? ''}
          icon="barbell-fill"
          onPress={openMaps}
        />
      )}
    </>
  );
}

/** The price and the way to book, always in sight. */
function BookingBar({ fitnessClass, bookingStatus, lockedReason, booking }: ClassProps) {
  const { bookClass } = useFitnessClassNavigation();
  const [isManaging, setIsManaging] = useState(false);
  const { brand, zelkClassId } = fitnessClass;
  const { text, disabled, showLockIcon, buttonColor } = CLASS_BUTTON_CONFIG_BY_STATUS[bookingStatus];
  const isFree = bookingStatus === VELLORA_SEAT_BOOKABLE;
  const price = formatClassPrice(fitnessClass);
  const isAlone = bookingStatus === BOOKED || !(price || brand === EQUINOX_BRAND);

  function press() {
    if (bookingStatus === BOOKED) return setIsManaging(true);
    if (!brand || !zelkClassId) return;
    events.click(ClickEventName.BookButtonFromPDP, { brand, zelkClassId, bookingStatus });
    bookClass(toFitnessClassItem(fitnessClass), bookingStatus);
  }

  return (
    <>
      <Row justifyContent="space-between" style={styles.footer}>
        {brand === EQUINOX_BRAND && <Secondary.Sm>For Equinox members</Secondary.Sm>}
        {bookingStatus !== BOOKED && price && (
          <View>
            {isFree && <UsualPrice>{price}</UsualPrice>}
            <Strong.Md tabular>{isFree ? 'Free' : price}</Strong.Md>
          </View>
        )}
        <Button
          content={text}
          accessibilityLabel={text || 'Not open for booking'}
          size="large"
          behavior={isAlone ? 'fill' : 'hug'}
          color={buttonColor}
          leftIcon={showLockIcon ? 'lock-fill' : undefined}
          offReason={disabled && (text || lockedReason)}
          onPress={press}
          style={styles.button}
        />
      </Row>
      {booking && (
        <FitnessManageBookingSheet
          show={isManaging}
          close={() => setIsManaging(false)}
          booking={booking}
          fitnessClass={fitnessClass}
        />
      )}
    </>
  );
}

const hasBegun = (fitnessClass: FitnessClassRecord | undefined) =>
  fitnessClass !== undefined && (getClassStart(fitnessClass)?.getTime() ?? Infinity) <= getCurrentTimestamp();

const PageLoading = () => (
  <LoadingState>
    <Skeleton width="70%" height={30} />
    <Skeleton width="90%" height={16} />
    <Row justifyContent="space-between">
      <Skeleton width={140} height={48} borderRadius={10} />
      <Skeleton width={80} height={48} borderRadius={10} />
    </Row>
    <Skeleton width="100%" height={120} borderRadius={16} />
  </LoadingState>
);

interface Props {
  zelkClassId: string;
  /** The member's seat in the class is a free member-day seat. */
  isForVellora: boolean;
  header: Pick<PageProps, 'leave' | 'action'>;
}

export function FitnessClassPDP({ zelkClassId, isForVellora, header }: Props) {
  // Studios move and cancel their classes.
  const query = useGetFitnessClassByIdQuery(
    { zelkClassId },
    { skip: !zelkClassId, refetchOnMountOrArgChange: true, refetchOnFocus: true },
  );
  const { navigateTo } = useZelkNavigation();
  // One that has begun may be gone too, but whoever is on the way there still needs its page.
  const isGone = useClock(() => isNotFound(query.error) && !hasBegun(query.currentData));
  const listed = isGone ? undefined : query.currentData;
  const { bookingStatus, lockedReason, booking, isLoading, retryBookings } = useFitnessClassState(
    listed ? toFitnessClassItem(listed) : { zelkClassId },
  );
  // So do those who have booked with a studio that has left the program since, and they may want to cancel.
  const fitnessClass = isGone && booking ? transformClassDetails(booking, zelkClassId) : listed;
  const isVelloraClass = isForVellora || booking?.isVelloraSeat === true || bookingStatus === VELLORA_SEAT_BOOKABLE;
  const draw = (Part: (props: ClassProps) => ReactNode) =>
    fitnessClass && !isLoading && <Part {...{ fitnessClass, bookingStatus, lockedReason, booking }} />;

  const footer = fitnessClass && !isLoading && (
    <>
      <UnknownBookings text="We couldn’t check if you’ve booked this class." onRetry={retryBookings} />
      {draw(BookingBar)}
    </>
  );

  function drawBody() {
    if (fitnessClass || (isGone && isLoading)) return draw(Sections) || <PageLoading />;
    if (!isGone) return <QueryView query={query} errorTitle="We couldn’t load this class" loading={<PageLoading />} />;
    return (
      <EmptyState
        icon="calendar-regular"
        title="We couldn’t find this class"
        text="It may have been taken off the schedule."
        action={{ label: 'Browse classes', onPress: () => navigateTo('FitnessFlow') }}
      />
    );
  }

  return (
    <ConditionalThemeWrapper useVelloraTheming={isVelloraClass}>
      <WithinEquinoxFlow mountManageSheet={false} isActive={fitnessClass?.brand === EQUINOX_BRAND}>
        <Page {...header} testID="fitness-class" footer={footer}>
          {drawBody()}
        </Page>
      </WithinEquinoxFlow>
    </ConditionalThemeWrapper>
  );
}

const styles = StyleSheet.create({
  hero: { width: '100%', height: HERO_HEIGHT, borderRadius: 16 },
  confirmation: { gap: 8 },
  words: { flexShrink: 1 },
  footer: { flexWrap: 'wrap', gap: 12 },
  button: { minWidth: 140, marginLeft: 'auto' },
});
