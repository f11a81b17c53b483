import { memberKey } from '@core/features/auth/member-keys';
import type { PointsSelection } from '@core/features/points-to-cash/rules';
import { homeChanged } from '@core/features/residence/actions';
import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import { registerSlice } from '@core/features/store/registry';
import type {
  Coordinates,
  DeliveryAddress,
  DeliveryContact,
  DeliveryLocationDetails,
  DropOffOption,
} from '@core/features/storefront/types';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';

interface DeliveryInfo {
  addressId: string;
  deliveryAddress: DeliveryAddress;
  fulfillmentLocation: number;
  deliveryTitle: string;
  coordinates: Coordinates;
  city: string;
  locality?: string;
  isHome: boolean;
}

/** A place that was found without an address that the member confirmed. */
export interface BasicFulfillmentLocationDetails {
  fulfillmentLocation: number;
  coordinates: Coordinates;
  city: string;
  locality?: string;
  deliveryAddress: DeliveryAddress;
}

export interface StorefrontState extends Partial<DeliveryInfo> {
  /** False while only a rough place is known: enough to browse, not to order. */
  isAddressSet: boolean;
}

const initialState: StorefrontState = { isAddressSet: false };

const storefrontSlice = createSlice({
  name: 'storefront',
  initialState,
  reducers: {
    setStorefrontDeliveryInfo: (_, { payload }: PayloadAction<DeliveryInfo>) => ({ ...payload, isAddressSet: true }),
    // The member may have chosen an address while they were being located.
    setBasicFulfillmentLocationDetails: (state, { payload }: PayloadAction<BasicFulfillmentLocationDetails>) =>
      state.isAddressSet ? state : { ...payload, isAddressSet: false },
    setDefaultDeliveryAddress(state, { payload }: PayloadAction<DeliveryAddress | Record<string, never>>) {
      if ('addressLine1' in payload) state.deliveryAddress = payload as DeliveryAddress;
      else delete state.deliveryAddress;
    },
    /** The next visit looks for the delivery address anew. */
    setCartReset: () => initialState,
  },
  extraReducers: (builder) =>
    builder.addCase(homeChanged, (state) => (state.isHome || !state.isAddressSet ? initialState : state)),
});

export const {
  setStorefrontDeliveryInfo,
  setBasicFulfillmentLocationDetails,
  setDefaultDeliveryAddress,
  setCartReset,
} = storefrontSlice.actions;

export const storefrontSelector = registerSlice(storefrontSlice, 'member');
export const deliveryAddressSelector = createSelector(storefrontSelector, (state) => state.deliveryAddress);
export const fulfillmentLocationSelector = createSelector(storefrontSelector, (state) => state.fulfillmentLocation);
export const deliveryCoordinatesSelector = createSelector(storefrontSelector, (state) => state.coordinates);
export const isAddressSetSelector = createSelector(storefrontSelector, (state) => state.isAddressSet);
export const deliveryTitleSelector = createSelector(storefrontSelector, (state) => state.deliveryTitle);

interface OrderChoices {
  cartId?: string;
  contact?: DeliveryContact;
  dropOffOption?: DropOffOption;
  /** Dollars. */
  tip?: number;
  points?: PointsSelection;
  isCreditOn?: boolean;
  isCashOn?: boolean;
}

const orderChoicesSlice = createSlice({
  name: 'storefrontOrderChoices',
  initialState: {} as OrderChoices,
  reducers: {
    chooseForOrder: (state, { payload }: PayloadAction<OrderChoices>) =>
      state.cartId === payload.cartId ? { ...state, ...payload } : payload,
    /** The store may go on with the same cart, and the next order starts anew. */
    orderPlaced: () => ({}),
  },
});

const selectOrderChoices = registerSlice(orderChoicesSlice, 'member');

export const { orderPlaced } = orderChoicesSlice.actions;

/** How a cart is to be delivered and paid for. Kept while the member leaves the checkout to add something to the cart. */
export function useOrderChoices(cartId: string | undefined) {
  const dispatch = useAppDispatch();
  const latest = useSelector(selectOrderChoices);
  const choices: OrderChoices = latest.cartId === cartId ? latest : {};
  const choose = (choice: OrderChoices) =>
    void dispatch(orderChoicesSlice.actions.chooseForOrder({ ...choice, cartId }));
  return { choices, choose };
}

const RECENT_KEY = 'storefront.recentAddresses';
const MOST_RECENT = 5;

/** Newest first: the first is the one in use. */
export const readRecentDeliveryAddresses = () => zelkStorage.getObject<DeliveryLocationDetails[]>(RECENT_KEY) ?? [];

function rememberAddress(details: DeliveryLocationDetails) {
  const isOther = (one: DeliveryLocationDetails) => one.id !== details.id && !(one.isHome && details.isHome);
  const others = readRecentDeliveryAddresses().filter(isOther);
  zelkStorage.setObject(memberKey(RECENT_KEY), [details, ...others].slice(0, MOST_RECENT));
}

export function useRecentDeliveryAddresses() {
  const [addresses] = useZelkObject<DeliveryLocationDetails[]>(RECENT_KEY);
  return {
    addresses: addresses ?? [],
    remove(id: string) {
      zelkStorage.setObject(
        memberKey(RECENT_KEY),
        readRecentDeliveryAddresses().filter((address) => address.id !== id),
      );
    },
  };
}

export function useStorefrontDeliveryState() {
  const dispatch = useAppDispatch();
  return {
    state: useShallowEqualSelector(storefrontSelector),
    onSetDefaultDeliveryAddress: (address?: DeliveryAddress) => dispatch(setDefaultDeliveryAddress(address ?? {})),
    onSetBasicFulfillmentLocationDetails: (details: BasicFulfillmentLocationDetails) =>
      dispatch(setBasicFulfillmentLocationDetails(details)),
    onSetStorefrontDeliveryInfo(details: DeliveryLocationDetails) {
      const { id, deliveryAddress, isHome = false, ...rest } = details;
      rememberAddress(details);
      dispatch(
        setStorefrontDeliveryInfo({ ...rest, addressId: id, deliveryAddress, city: deliveryAddress.city, isHome }),
      );
    },
    onCartReset: () => dispatch(setCartReset()),
  };
}
