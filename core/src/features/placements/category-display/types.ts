export type PlacementEnvironment = 'production' | 'staging';
export type PerEnvironment<Value> = Record<PlacementEnvironment, Value>;
export type EnvironmentId = string | PerEnvironment<string>;

export type TemplateType = 'CAT_SIDE_COLUMN' | 'CAT_FULL_WIDTH';

/** The display keys whose items show placements or choose among them. */
export const PlacementConsumerComponent = {
  PLX_PLACEMENT: 'plxPlacement',
  PLX_PLACEMENT_FILTERED: 'plxPlacementFiltered',
  PLX_PLACEMENT_ROW: 'plxPlacementRow',
  FILTER_NAVIGATION: 'filterNavigation',
  PLX_PLACEMENT_VELLORA: 'plxPlacement:conditional_vellora',
  PLX_PLACEMENT_THIS_WEEK: 'plxPlacement:conditional_thisweek',
} as const;

export const PlacementEndpoint = {
  PLACEMENTS_API: 'placementsApi',
  FITNESS_CLASS_CATALOG: 'fitnessClassCatalog',
  MERCHANT_CATALOG: 'merchantCatalog',
} as const;

/** What the buttons of a filter navigation choose. */
export const FilterTarget = {
  PLACEMENTS: 'placements',
  CATEGORY_SHEETS: 'categorySheets',
  OFFER_CATEGORIES: 'offerCategories',
} as const;
export type FilterTarget = (typeof FilterTarget)[keyof typeof FilterTarget];

/** Whether the configuration names an item's placement or the page's active filter chooses it. */
export const PlacementSourceType = { STATIC: 'static', FILTER: 'filter' } as const;
export type PlacementSourceType = (typeof PlacementSourceType)[keyof typeof PlacementSourceType];

/** Not the `DisplayTypeVariant` of a placement's layout. */
export const DisplayTypeVariant = { HEADER_LIST: 'HEADER_LIST', CARD: 'CARD', LIST: 'LIST' } as const;

// biome-ignore format: a list of names
export const KNOWN_MAIN_BODY_KEYS = [
  'categoryTitle', 'aiHeadline', 'welcomeMessage', 'filterNavigation', 'subheadingDescription', 'plxPlacement',
  'plxPlacementFiltered', 'plxPlacementArray', 'plxPlacementRow', 'fitnessClassFeed', 'myPharmacy', 'photoCredits',
  'hsaFsaReimbursement', 'ancillaryDisclaimers', 'plxDisclaimers', 'transactionHistory', 'velloraTile',
  'neighborhoodMap', 'linkLyftAccount', 'lyftGiftCardRedemption', 'lyftRedeemBanner', 'parkingProfile', 'sectionTitle',
  'tilePlacement', 'travelMultiBooking', 'travelFeatured', 'divider', 'rewardsNetworkToggle',
] as const;

/** Which fields count depends on the item's key. */
export interface DisplayKeyContent {
  title?: string;
  subtitle?: string;
  linkedTitle?: string;
  linkedSubtitle?: string;
  sectionTitle?: string;
  text?: string;
  headline?: string;
  body?: string;
  icon?: string;
  buttonType?: 'brandTiles' | 'largeIconTiles';
  buttons?: { id: string; label: string; logo?: string; icon?: string }[];
  actions?: { id: string; label: string }[];
  showUserLocation?: boolean;
  showMerchantPins?: boolean;
  enableInteraction?: boolean;
}

/** One element of a category page. */
export interface CategoryDisplayKeyItem {
  /** A suffix after a colon tells two items of one kind apart. */
  key: string;
  text?: string;
  content?: DisplayKeyContent;
  /** A `PlacementEndpoint`, or a feature's own data source. */
  endpoint?: string;
  placementSource?: { type: PlacementSourceType; placementName?: EnvironmentId };
  /** `placementSource.placementName` wins over it. */
  placementName?: EnvironmentId;
  filterTarget?: FilterTarget;
  /** By button id. */
  placementNames?: Record<string, string>;
  /** Category tokens by button id. */
  categorySheets?: Record<string, string>;
  routing?: { type: 'anchor'; anchor: string };
  /** Disclaimers, in Markdown. */
  items?: { text: string }[];
  component?: string;
  children?: { component: string; props?: Record<string, unknown>; showWhen?: { filterId: string } }[];
}

export type DisplayKeyLists = Record<'mainBody' | 'sideBody' | 'floating', CategoryDisplayKeyItem[]>;

export interface CategoryDisplayConfig {
  /** The category token, such as "DINING.CATEGORY". */
  category: string;
  templateType?: TemplateType;
  displayKeys?: Partial<DisplayKeyLists>;
  plxScreenId?: EnvironmentId;
  compositeScreenId?: string;
  screenToggle?: { icon: string; components: string[] };
}

export interface CategoryDisplayPlan {
  categoryToken: string;
  templateType: TemplateType;
  plxScreenId?: string;
  sectionTitle?: string;
  displayKeys: DisplayKeyLists;
}

export interface CategoryConfigViewModel extends Omit<CategoryDisplayPlan, 'sectionTitle' | 'displayKeys'> {
  mainBody: CategoryDisplayKeyItem[];
  floatingButtons: CategoryDisplayKeyItem[];
}
