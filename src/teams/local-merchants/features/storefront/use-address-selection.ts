import type { PlaceSuggestion } from '@core/features/places/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { DeliveryLocationDetails } from '@core/features/storefront/types';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { clearCart, findCartStore } from './cart';
import { getStorefrontErrorMessage } from './errors';
import { StorefrontTrackingEvents } from './events';
import { toHomeDetails, toMemberAddress, useNearestFulfillmentLocation, useRLTAddress } from './locations';
import { useRecentDeliveryAddresses, useStorefrontDeliveryState } from './state';
import { StorefrontErrorMessages } from './texts';

type Question = 'out-of-area' | 'clear-cart' | 'apartment';

const trackingCode = StorefrontTrackingEvents.FAILED_TO_FIND_NEAREST_FULFILLMENT_LOCATION;
const errorMessage = StorefrontErrorMessages.FAILED_TO_FIND_NEAREST_FULFILLMENT_LOCATION;

/** From the press on an address to the store that serves it, with the questions in between. */
export function useAddressSelection(onDone: () => void) {
  const dispatch = useAppDispatch();
  const { handleSoftError } = useErrorHandler();
  const lookUps = useNearestFulfillmentLocation();
  const { findNearestFulfillmentLocation, forwardGeocodeUserAddress } = lookUps;
  const { geocodeLocationAddress, reverseGeocodeCoordinates } = lookUps;
  const home = useRLTAddress();
  const { addresses } = useRecentDeliveryAddresses();
  const { state, onSetStorefrontDeliveryInfo } = useStorefrontDeliveryState();
  const [pending, setPending] = useState<DeliveryLocationDetails>();
  const [question, setQuestion] = useState<Question>();
  const [isBusy, setIsBusy] = useState(false);
  const latest = useRef(0);
  /** The member agreed to it. The cart is emptied last: until then they may still keep the former address. */
  const givesUpCart = useRef(false);

  // Whoever leaves while an address is looked up keeps the former one.
  useEffect(
    () => () => {
      latest.current += 1;
    },
    [],
  );

  async function apply(details: DeliveryLocationDetails) {
    if (givesUpCart.current) await dispatch(clearCart());
    onSetStorefrontDeliveryInfo(details);
    setQuestion(undefined);
    onDone();
  }

  const needsApartment = ({ isHome, deliveryAddress }: DeliveryLocationDetails) =>
    !isHome && deliveryAddress.addressLine2 === undefined;

  async function proceed(details: DeliveryLocationDetails) {
    if (needsApartment(details)) setQuestion('apartment');
    else await apply(details);
  }

  /** Only the last press counts: `find` of an earlier one may answer later. */
  async function select(find: () => Promise<DeliveryLocationDetails | undefined>) {
    Keyboard.dismiss();
    latest.current += 1;
    const turn = latest.current;
    givesUpCart.current = false;
    setIsBusy(true);
    try {
      const [details, cartStore] = await Promise.all([find(), dispatch(findCartStore())]);
      if (turn !== latest.current) return;
      if (!details?.fulfillmentLocation) return handleSoftError({ trackingCode, errorMessage });
      const { fulfillmentLocation: store } = details;
      if (store < 0) return setQuestion('out-of-area');
      setPending(details);
      if (cartStore && cartStore !== store) setQuestion('clear-cart');
      else await proceed(details);
    } catch (error) {
      // The failure may hold the address, so it isn't logged.
      const reason = getStorefrontErrorMessage(error, errorMessage);
      if (turn === latest.current) handleSoftError({ trackingCode, errorMessage: reason });
    } finally {
      if (turn === latest.current) setIsBusy(false);
    }
  }

  return {
    isBusy,
    question,
    pending,
    selectedId: state.addressId,
    close: () => setQuestion(undefined),
    /** For a member who searches on: a look-up that is still running won't ask about the former address. */
    cancel() {
      latest.current += 1;
      setIsBusy(false);
    },

    selectSuggestion: (suggestion: PlaceSuggestion, sessionToken: string) =>
      select(async () => {
        const { locationProviderPlaceId: id, name = '', city, stateCode, zipCode } = suggestion;
        if (!id) return undefined;
        const { coordinates } = await geocodeLocationAddress(id, sessionToken);
        if (!coordinates) return undefined;
        // An order needs what the suggestion may leave out.
        const isWhole = city && stateCode && zipCode;
        const place = isWhole ? undefined : await reverseGeocodeCoordinates(coordinates);
        const deliveryAddress = {
          addressLine1: name,
          city: city || place?.city || '',
          state: stateCode || place?.state || '',
          postalCode: zipCode || place?.postalCode || '',
        };
        const fulfillmentLocation = await findNearestFulfillmentLocation({ ...coordinates, ...deliveryAddress });
        const locality = suggestion.neighborhood ?? '';
        return { id, deliveryAddress, fulfillmentLocation, deliveryTitle: name, coordinates, isHome: false, locality };
      }),

    selectHome: () =>
      select(async () => {
        const { address } = home;
        // The record of a property may have an address alone.
        const { latitude, longitude } = home.isCoordinatesValid
          ? home.coordinates
          : await forwardGeocodeUserAddress(toMemberAddress(address));
        const coordinates = { latitude, longitude };
        return toHomeDetails(
          { address, coordinates },
          await findNearestFulfillmentLocation({ ...address, ...coordinates }),
        );
      }),

    /** The store that serves a recent address may have changed. */
    selectRecent: (id: string) =>
      select(async () => {
        const details = addresses.find((address) => address.id === id);
        if (!details) return undefined;
        const { coordinates, deliveryAddress } = details;
        const fulfillmentLocation = await findNearestFulfillmentLocation({ ...coordinates, ...deliveryAddress });
        return { ...details, fulfillmentLocation, deliveryAddress: { addressLine2: '', ...deliveryAddress } };
      }),

    async confirmClearing() {
      if (!pending) return;
      givesUpCart.current = true;
      await proceed(pending);
    },

    async saveApartment(apartment: string) {
      if (!pending) return;
      const { deliveryAddress, deliveryTitle } = pending;
      if (!apartment) return apply(pending);
      await apply({
        ...pending,
        deliveryAddress: { ...deliveryAddress, addressLine2: apartment },
        deliveryTitle: `${deliveryTitle}, ${apartment}`,
      });
    },
  };
}
