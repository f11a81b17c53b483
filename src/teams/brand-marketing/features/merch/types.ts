import type { RedemptionType, SwagOrder } from '@core/features/merch/types';

/** A line of the cart; one for each variant. */
export interface SwagCartItem {
  variantId: string;
  productId: string;
  productSlug: string;
  productTitle: string;
  variantDisplayName: string;
  thumbnailUrl: string | null;
  /** Of one unit. */
  priceCents?: number;
  pricePoints?: number;
  redemptionTypes: RedemptionType[];
  quantity: number;
  minQuantity: number;
  maxQuantity: number;
}

export interface CheckoutConfirmationItem {
  id: string;
  productTitle: string;
  thumbnailUrl: string | null;
  quantity: number;
}

export interface CheckoutConfirmationData {
  orderId: string;
  orderNumber: string;
  items: CheckoutConfirmationItem[];
  pricing: {
    subtotalCents: number;
    deliveryFeeCents: number;
    taxCents: number;
    totalCents: number;
    totalPoints: number;
    paymentMethod: string;
  };
  contact: { name: string; initials: string; phone: string };
  shippingAddress: { line1: string; line2: string };
}

export interface SwagOrderGroup {
  dateLabel: string;
  orders: SwagOrder[];
}
