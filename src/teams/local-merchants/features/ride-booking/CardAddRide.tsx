import { MerchantMapView } from '@app/shared/maps/ride-maps';
import { useTask } from '@app/shared/tasks/use-task';
import { useOffer } from '@app/teams/local-merchants/features/car-service/context/offer';
import { carServiceRemoved, useToast, withError } from '@app/teams/local-merchants/features/car-service/context/toast';
import { FollowedRide } from '@app/teams/local-merchants/features/car-service/FollowedRide';
import { useRideSubmission } from '@app/teams/local-merchants/features/car-service/form/booking';
import { RideAttemptNotice } from '@app/teams/local-merchants/features/car-service/form/RideAttemptNotice';
import {
  FormerRides,
  useRemoveRide,
  useRideReplacement,
} from '@app/teams/local-merchants/features/car-service/former-rides';
import type { CheckRideProps } from '@app/teams/local-merchants/features/car-service/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AddRideSheet } from './AddRideSheet';
import { LyftLogo, PoweredByLyft } from './chrome/partner';
import { useNeighborhoodCarService } from './context';
import { ClickEventName, ComponentName, rideEvents, ViewEventName } from './events';

const events = rideEvents(ComponentName.CardAddRide);

const PoweredBy = () => (
  <Box flexDirection="row" alignItems="center" justifyContent="center" gap="between-xs">
    <PoweredByLyft />
    <LyftLogo />
  </Box>
);

interface Props extends CheckRideProps {
  merchantId: string;
  orderId?: string;
  orderAmountCents: number;
  rideshareOfferCode?: string;
}

/** Invites the diner to add a ride home to their check, then shows it. */
export function CardAddRide({ ride, onRideAdded, onRideRemoved, orderAmountCents, ...check }: Props) {
  const { merchantId, orderId = '' } = check;
  const { merchant, isAuthenticated } = useNeighborhoodCarService();
  const { offer } = useOffer();
  const { showToast } = useToast();
  const sheet = useRef<Pick<SheetHandle, 'open' | 'close'>>(null);
  const [isRemoving, setIsRemoving] = useState(false);
  const keepRide = useRideReplacement(orderId, ride, onRideAdded);
  const remove = useRemoveRide();
  const { isRunning: isBusy, run } = useTask('We couldn’t remove your ride. Please try again.');
  useEffect(() => void events.view(ViewEventName.CardAddRide, { merchantId, orderAmountCents }), [merchantId]);

  const submission = useRideSubmission({ orderId, isGuest: !isAuthenticated, ride, onBooked: keepRide });

  async function removeRide() {
    events.click(ClickEventName.RemoveRideButtonPressed);
    // It may have been removed on another phone meanwhile.
    const outcome = ride ? await remove(ride.bookingHandle) : ({ kind: 'accepted' } as const);
    if (outcome.kind === 'accepted') {
      sheet.current?.close();
      showToast(carServiceRemoved);
      onRideRemoved();
    }
    if (outcome.kind === 'refused') {
      const reason = getErrorMessage(outcome.error, 'Please try again.');
      showToast(withError({ title: `Issue removing your ride\n${reason}` }));
    }
    setIsRemoving(false);
  }

  const open = (event: string) => () => {
    events.click(event);
    sheet.current?.open();
  };
  const { name = '', address = '', latitude, longitude } = merchant ?? {};
  const hasPlace = latitude !== undefined && longitude !== undefined;
  const place = hasPlace && { mainText: name, secondaryText: address, address, lat: latitude, lng: longitude };

  return (
    <Box testID="neighborhood-ride" gap="between-sm">
      <SectionHeading title="Your ride" />
      <RideAttemptNotice submission={submission} ride={ride} />
      <FormerRides orderId={orderId} />
      {ride ? (
        <FollowedRide
          ride={ride}
          onCleared={onRideRemoved}
          // The form books cars for right away alone: a planned one would lose its time.
          onEdit={ride.rideDetails.pickupTimeMs ? undefined : open(ClickEventName.EditRideButtonPressed)}
        />
      ) : (
        <Card layout="dense" shadowMode="xSmallBottom">
          <Box gap="between-md">
            {place && <MerchantMapView type="Restaurant" label={name} location={place} />}
            <View style={styles.invitation}>
              <Heading.Xs isHeading={false}>{offer?.title ?? 'Get a ride home'}</Heading.Xs>
              <Secondary.Sm>{offer?.description ?? 'Your car comes once you’ve paid your check.'}</Secondary.Sm>
            </View>
            <Button
              content="Add a ride"
              leftIcon="plus-bold"
              color="secondary"
              behavior="fill"
              onPress={open(ClickEventName.PlusButtonPressed)}
            />
            <PoweredBy />
          </Box>
        </Card>
      )}
      <AddRideSheet
        {...check}
        ref={sheet}
        ride={ride}
        onRideAdded={keepRide}
        onRemoveRide={() => setIsRemoving(true)}
      />
      <SheetDialog show={isRemoving} close={() => setIsRemoving(false)} accessibilityLabel="Remove your ride?">
        <Box gap="between-md" pt="padding-4xl">
          <Heading.Sm>Remove your ride?</Heading.Sm>
          <Secondary.Md>
            {ride?.rideDetails.cost?.priceCents && isAuthenticated
              ? 'No car will come, and you’ll get your money back.'
              : 'No car will come.'}
          </Secondary.Md>
          <Button content="Remove ride" behavior="fill" isLoading={isBusy} onPress={() => void run(removeRide)} />
          <Button content="Keep ride" behavior="fill" color="secondary" onPress={() => setIsRemoving(false)} />
        </Box>
      </SheetDialog>
    </Box>
  );
}

const styles = StyleSheet.create({
  invitation: { gap: 2 },
});
