import type { CarServiceConfig } from '@core/features/rides/offer-data';
import type { RidePlace } from '@core/features/rides/types';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type Ref, useRef, useState } from 'react';
import { useHomePlace } from '../accessors';
import { failedToSelectPlace, somethingWentWrong, useToast } from '../context/toast';
import { ClickEventName, ComponentName, carServiceEvents, ErrorEventName, getErrorMetadata } from '../events';
import { PlaceSearch } from '../parts/PlaceSearch';
import { PlaceSearchEmpty } from '../parts/place-results';
import { LocationTextInput } from '../parts/text-inputs';
import { PinSelectionSheet } from './PinSelectionSheet';
import { getPickupBounds } from './pin';
import { Favorites, UserLocation } from './quick-picks';

export type RouteField = 'origin' | 'destination';

export interface Route {
  origin?: RidePlace | null;
  destination?: RidePlace | null;
  pickupTimeMs?: number | null;
}

interface Props extends Route {
  config: CarServiceConfig;
  /** The end that the member pressed; without one, the first that is missing. */
  firstField?: RouteField;
  /** Called once for each choice; one end is missing until both are chosen. */
  onSelect: (route: Route) => void;
  closeSheet: () => void;
}

/** The pin's own sheet leaves first. */
const CLOSE_DELAY_MS = 500;

const EMPTY_TEXT = 'Add your destination and we’ll get you on your way.';
const LABELS: Record<RouteField, string> = { origin: 'Pickup', destination: 'Destination' };

function LocationChoice({ pickupTimeMs, config, firstField, onSelect, closeSheet, ...chosen }: Props) {
  const { lockedFields, pickupPinSelection, defaultFormValues } = config;
  const { showToast } = useToast();
  const log = carServiceEvents(ComponentName.LocationSheet);
  const [picked, setPicked] = useState<Partial<Record<RouteField, RidePlace | null>>>({});
  // The member's home may be filled in as the pickup while they look for the destination.
  const places = { origin: chosen.origin, destination: chosen.destination, ...picked };
  const [field, setField] = useState<RouteField>(() => {
    if (firstField && !lockedFields?.[firstField]) return firstField;
    if (lockedFields?.destination) return 'origin';
    return lockedFields?.origin || chosen.origin ? 'destination' : 'origin';
  });
  const other: RouteField = field === 'origin' ? 'destination' : 'origin';
  const [pendingRoute, setPendingRoute] = useState<{ origin: RidePlace; destination: RidePlace }>();
  const isConfirmed = useRef(false);
  const pinSheet = useRef<SheetHandle>(null);

  function report(origin: RidePlace, destination: RidePlace) {
    onSelect({ origin, destination, pickupTimeMs });
    setTimeout(() => {
      setPendingRoute(undefined);
      closeSheet();
    }, CLOSE_DELAY_MS);
  }

  function take(place: RidePlace) {
    // Whoever goes home isn't picked up there.
    const isSamePlace = places[other]?.address === place.address && !lockedFields?.[other];
    const changes = { [field]: place, ...(isSamePlace && { [other]: null }) };
    setPicked({ ...picked, ...changes });
    const { origin, destination } = { ...places, ...changes };
    if (!origin || !destination) {
      // Whoever closes the sheet now has chosen this place all the same.
      onSelect({ origin, destination, pickupTimeMs });
      return setField(origin ? 'destination' : 'origin');
    }
    if (!pickupPinSelection?.enabled) return report(origin, destination);
    setPendingRoute({ origin, destination });
    pinSheet.current?.open();
  }

  /** By its address: the member may be elsewhere when they book, and the car comes to this spot. */
  const takePosition = (place: RidePlace) =>
    take({ ...place, mainText: place.secondaryText, secondaryText: place.address });

  function handlePlace(place?: RidePlace, error?: ZelkErrorDetails) {
    if (place) {
      const { OriginPlaceSelected, DestinationPlaceSelected } = ClickEventName;
      log.click(field === 'origin' ? OriginPlaceSelected : DestinationPlaceSelected);
      return take(place);
    }
    log.error(ErrorEventName.PlaceSelectionError, { ...(error && { error: getErrorMetadata(error) }), field });
    showToast(error ? failedToSelectPlace : somethingWentWrong);
  }

  function confirmPin(place: RidePlace) {
    if (!pendingRoute || isConfirmed.current) return;
    isConfirmed.current = true;
    setPicked({ ...picked, origin: place });
    pinSheet.current?.close();
    report(place, pendingRoute.destination);
  }

  /** Without a confirmation the pickup stays as it was chosen. */
  function closePin() {
    if (isConfirmed.current) {
      isConfirmed.current = false;
      return;
    }
    if (pendingRoute) report(pendingRoute.origin, pendingRoute.destination);
  }

  const { isLoading, home } = useHomePlace();
  const pickupRadius = pickupPinSelection?.boundingRadiusMeters;
  // Around the merchant, and not around where the pickup was moved before.
  const merchantPlace = lockedFields?.origin ? defaultFormValues?.origin : undefined;
  return (
    <Box gap="between-md">
      {places[other] && (
        <LocationTextInput
          label={LABELS[other]}
          value={places[other].mainText}
          locked={Boolean(lockedFields?.[other])}
          onFocus={lockedFields?.[other] ? undefined : () => setField(other)}
        />
      )}
      <PlaceSearch
        key={field}
        label={LABELS[field]}
        placeholder={field === 'origin' ? 'Where from?' : 'Where to?'}
        onPlace={handlePlace}
        idleContent={
          <Box gap="between-sm">
            {field === 'origin' && <UserLocation onPress={takePosition} />}
            <Favorites onPress={take} />
            {field === 'destination' && !isLoading && !home && (
              <PlaceSearchEmpty title="Where to?" subtitle={EMPTY_TEXT} />
            )}
          </Box>
        }
      />
      <PinSelectionSheet
        ref={pinSheet}
        pickup={pendingRoute?.origin}
        bounds={merchantPlace && pickupRadius ? getPickupBounds(merchantPlace, pickupRadius) : undefined}
        onConfirm={confirmPin}
        onClosed={closePin}
      />
    </Box>
  );
}

/** Where a ride starts and ends. */
export const LocationSheet = ({ ref, ...choice }: Props & { ref?: Ref<SheetHandle> }) => (
  <SheetPartial
    ref={ref}
    snapPoints={['92%']}
    toolbar={{ mainContent: <Heading.Xs>Pickup and destination</Heading.Xs> }}
    testID="ride-location-sheet"
  >
    <LocationChoice {...choice} />
  </SheetPartial>
);
