import type { OrderStatusEnum } from '@core/features/storefront/types';
import { ownValue } from '@core/services/utilities/own-value';

export const GO_PUFF_PARTNER_NAME = 'gopuff';
export const GO_PUFF_VENDOR_ID = 'gopuff';

export const storefrontStrings = {
  CHECKOUT_CTA: {
    INVALID_ADDRESS: 'Confirm your delivery address',
    MISSING_CONTACT_INFO: 'Add your contact info',
    MISSING_PAYMENT_METHOD: 'Choose or add a card',
    CHECKOUT: 'Place order',
  },
  ADD_TO_CART: 'Add to cart',
  ITEM_UNAVAILABLE: 'Item unavailable',
  PRODUCTS: 'Products',
  SORT: 'Sort',
  NO_RESULTS_FOUND: 'No results found',
  SOLD_OUT: 'Sold out',
  SHOP_SIMILAR_PRODUCTS: 'Shop similar products',
  POWERED_BY: 'Powered by',
  DELIVER_TO: 'Deliver to',
  ALCOHOL_WARNING_MESSAGE: 'You must be 21 or older to buy this. We’ll check your ID at the door.',
  ALCOHOL_WARNING_MESSAGE_CHECKOUT:
    'Your order contains alcohol. Someone 21 or older must show a valid ID at the door.',
  SMALL_ORDER_WARNING: 'Small orders have an extra fee',
  YOUR_ORDER_HISTORY: 'Your orders',
  NO_PAST_ORDERS_FOUND: 'No past orders yet',
  EMPTY_CART: {
    TITLE: 'Your cart is empty',
    DESCRIPTION: 'Snacks, staples, dinner for tonight: add something and we’ll bring it over.',
    BUTTON_TEXT: 'Start shopping',
  },
  CLEAR_CART: {
    TITLE: 'Start a new cart?',
    DESCRIPTION: 'A different store delivers to this address, so you’ll lose what’s in your cart.',
    CONFIRM: 'Change address',
    CANCEL: 'Keep my cart',
  },
  OTHER_STORE: 'The store with these items doesn’t deliver to your address.',
  OUT_OF_AREA: {
    TITLE: 'We don’t deliver here yet',
    DESCRIPTION: 'This address is outside the delivery area. Try another address nearby.',
    BUTTON_TEXT: 'Try another address',
  },
} as const;

export const StorefrontErrorMessages = {
  DEFAULT: 'Something went wrong. Please try again.',
  FAILED_TO_FIND_NEAREST_FULFILLMENT_LOCATION: 'We couldn’t find a store for this address. Please try again.',
  FAILED_TO_HAVE_LOCATION_CENTER: 'Choose a delivery address to see what’s available.',
  UNABLE_TO_PROCESS_ADDRESS: 'We couldn’t read this address. Please check it and try again.',
  CART_ACTION: 'We couldn’t update your cart. Please try again.',
  TAX_ESTIMATE_UNAVAILABLE: 'Tax isn’t available right now. Your receipt will show the final amount.',
  CHECKOUT_ERROR_INSUFFICIENT_FUNDS: 'You don’t have enough to cover this order. Try another way to pay.',
  ALCOHOL_HOURS_RESTRICTED: 'Alcohol isn’t delivered before 11 AM, so your order will arrive later.',
} as const;

export const StorefrontWarningCodes = { TAX_ESTIMATE_UNAVAILABLE: 'TAX_ESTIMATE_UNAVAILABLE' } as const;

export const FreeDeliveryContent = {
  /** The first capital X becomes the whole dollars that are missing. */
  progress: { title: 'Add $X more for free delivery' },
  blue: { icon: 'moped-fill' },
} as const;

interface OrderStatusTexts {
  title: string;
  /** Beside the step that the order is at. */
  progressText: string;
}

const OrderStatusContent: Record<OrderStatusEnum, OrderStatusTexts> = {
  PLACED: { title: 'We’ve got your order', progressText: 'Placed' },
  PACKING: { title: 'We’re packing your bag', progressText: 'Packing' },
  PACKED: { title: 'Your bag is packed', progressText: 'Packed' },
  IN_DELIVERY: { title: 'Your order is on the way', progressText: 'On the way' },
  DELIVERED: { title: 'Delivered. Enjoy!', progressText: 'Delivered' },
  CANCELED: { title: 'This order was canceled', progressText: 'Canceled and refunded' },
};
const UNKNOWN_STATUS: OrderStatusTexts = { title: 'Your delivery order', progressText: '' };

/** A status that the service has added may mean anything, so its texts claim nothing. */
export const getOrderStatusTexts = (status: string): OrderStatusTexts =>
  ownValue(OrderStatusContent, status) ?? UNKNOWN_STATUS;
