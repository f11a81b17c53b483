/** How a variant can be paid for. */
export type RedemptionType = 'CASH' | 'POINTS';

export interface SwagMedia {
  /** The variant that the picture shows, if it is of one only. */
  variantId?: string | null;
  url: string;
}

export interface SwagProductVariant {
  id: string;
  displayName: string;
  /** One value for each of the product's options, in their order. */
  optionValues: string[];
  priceCents?: number;
  pricePoints?: number;
  redemptionTypes: RedemptionType[];
  minPurchaseQuantity?: number;
  maxPurchaseQuantity?: number;
  limitPerMember?: number;
  /** Units left. Absent if the variant is made to order. */
  availableInventory?: number;
  isSoldOut: boolean;
}

export interface SwagProductOption {
  name: string;
  values: { label: string /** `#RRGGBB`, for a color. */; swatch?: string }[];
}

export interface SwagProductSpec {
  label: string;
  value: string;
}

export interface SwagArtistNote {
  artist: string;
  /** Markdown. */
  body: string;
}

export interface SwagProduct {
  id: string;
  slug: string;
  title: string;
  description: string;
  media: SwagMedia[];
  options: SwagProductOption[];
  variants: SwagProductVariant[];
  specs: SwagProductSpec[];
  artistNote?: SwagArtistNote;
}

/** A product in a grid. */
export interface SwagGridProduct {
  id: string;
  slug: string;
  title: string;
  imageUrl?: string;
  /** Of the cheapest variant. */
  priceCents?: number;
  pricePoints?: number;
  hasSeveralPrices: boolean;
  isSoldOut: boolean;
}

export interface SwagCollectionLink {
  id: string;
  slug: string;
  title: string;
}

export interface SwagCollection extends SwagCollectionLink {
  description: string;
  heroImageUrl: string;
  products: SwagGridProduct[];
}

export interface SwagFeaturedItem {
  /** Others may follow. */
  type: 'PRODUCT' | 'COLLECTION' | (string & {});
  product?: { slug: string };
  collection?: { slug: string };
  title: string;
  subtitle: string | null;
  heroImageUrl: string | null;
}

export interface SwagHome {
  featured: SwagFeaturedItem[];
  collections: SwagCollectionLink[];
  products: SwagGridProduct[];
}

export interface SwagWaitlistEntry {
  status: 'ACTIVE' | (string & {});
}

export interface SwagShippingAddress {
  recipientName: string;
  street1: string;
  street2: string | null;
  city: string;
  state: string;
  postalCode: string;
  country: 'US';
}

export interface SwagOrderLine {
  id: string;
  variantId: string;
  productSlug: string;
  productTitle: string;
  variantDisplayName: string;
  productImageUrl?: string | null;
  quantity: number;
  /** What all its units cost in cash, also when they were paid for with points. */
  amountCents?: number;
}

export interface SwagOrder {
  id: string;
  orderNumber: string;
  placedAt?: string;
  status?: 'CONFIRMED' | 'SHIPPED' | 'DELIVERED' | (string & {});
  lineItems: SwagOrderLine[];
  subtotalCents: number;
  shippingCents: number;
  taxCents: number;
  /** A credit that paid part of it. */
  creditCents?: number;
  totalCents: number;
  totalPoints: number;
  /** As the member reads it: "Zelk Card ••••0087". */
  paymentMethod: string;
  shippingAddress?: Omit<SwagShippingAddress, 'country'>;
}

export interface SwagOrdersPage {
  data: SwagOrder[];
  pagination: { hasMore: boolean; nextCursor?: string };
}

/** A visit to the store's checkout page. It ends in one order at most. */
export interface SwagCheckout {
  id: string;
  status: 'OPEN' | 'COMPLETED' | 'FAILED' | 'CANCELED';
  /** The page on which the member pays. */
  url: string;
  order?: SwagOrder;
  /** Why it failed, for the member. */
  message?: string;
}
