import type { OfferBlockVariant } from '../display-types';
import type { AvailableTime, ValueType } from '../types';

export const PlxSlotNames = {
  IMAGE_AREA: 'imageArea',
  LEADING: 'leading',
  MIDDLE: 'middle',
  TRAILING: 'trailing',
  CHIN_SLOT: 'chinSlot',
  BODY_SLOT: 'bodySlot',
  HEADLINE_SLOT: 'headlineSlot',
  DIVIDER: 'divider',
} as const;
export type PlxSlotName = (typeof PlxSlotNames)[keyof typeof PlxSlotNames];

/** A dotted path into the offer, or several, of which the first with a non-empty value counts. */
export type FieldSpec = string | readonly string[];

/** Keyed by a value or a count as text. For counts, "3+" stands for three or more. */
export type CaseTable = Record<string, PlxSlotConfig>;

/** A metadata line: a list of items, one item, or `{ items, fallback }`. */
export type PlxLineConfig = PlxSlotConfig | PlxSlotConfig[];

export interface PlxButtonConfig {
  icon?: string;
  text?: string;
  field?: FieldSpec;
  /** The field is a flag when `type` is "boolean"; otherwise it is a status, and only "AVAILABLE" enables the button. */
  availability?: { field: FieldSpec; type?: string; disabledText?: string };
}

export interface PlxCountdownConfig {
  shouldShow?: FieldSpec;
  startDateTime?: FieldSpec;
  endDateTime?: FieldSpec;
  /** An icon name, not a field. */
  icon?: string;
}

/** Says which offer field fills a slot or a part of one. */
export interface PlxSlotConfig {
  field?: FieldSpec;
  /** Names an item of a metadata line. */
  key?: string;
  fallbackValue?: string;
  fallbackValues?: string[];

  /** The field whose value picks among `cases`, `whenTrue` and `whenFalse`. */
  conditional?: string;
  /** In a chin's body without `conditional`, the number of benefits picks the case. */
  cases?: CaseTable;
  whenTrue?: PlxSlotConfig;
  whenFalse?: PlxSlotConfig;
  /** A counted text, in which "{count-1}" is filled in. */
  format?: string;

  type?: 'button' | 'icon';
  /** A fixed icon name; beside a chin button, the field that holds one. */
  icon?: string | { field: FieldSpec };
  button?: PlxButtonConfig;

  imageType?: 'logo';
  /** Image fields to try in order. */
  config?: { dataSource?: { variants?: { field: FieldSpec }[] } };
  badge?: { title?: FieldSpec; icon?: FieldSpec; countdownOverride?: PlxCountdownConfig };

  leading?: PlxSlotConfig;
  middle?: PlxSlotConfig;
  trailing?: PlxSlotConfig;
  headline?: PlxSlotConfig;
  heading?: PlxSlotConfig;
  body?: PlxSlotConfig;
  line1?: PlxLineConfig;
  line2?: PlxLineConfig;

  items?: PlxSlotConfig[];
  /** Only the first of `items` that has a value is shown. */
  fallback?: boolean;
}

/** What a family of blocks shares. Its headline, body and chin win over the block's slots; the rest fills gaps. */
export interface PlxCategoryConfig {
  fallbackImageUrl?: string;
  leading?: PlxSlotConfig;
  headlineSlot?: PlxSlotConfig;
  middle?: Pick<PlxSlotConfig, 'headline' | 'body' | 'line1' | 'line2'>;
  chinSlot?: PlxSlotConfig;
  imagesSlot?: { additionalImages?: FieldSpec; wideImage?: FieldSpec; coverImage?: FieldSpec };
}

interface PlxConfigLayer {
  slots?: Partial<Record<PlxSlotName, PlxSlotConfig>>;
  categoryConfig?: PlxCategoryConfig;
}

export interface PlxVariantConfig extends PlxConfigLayer {
  valueTypes?: Partial<Record<ValueType, PlxConfigLayer>>;
}

export interface PlxBlockConfig extends PlxVariantConfig {
  variants?: Partial<Record<OfferBlockVariant, PlxVariantConfig>>;
}

/** By block type. */
export type PlxBlockConfigTable = Record<string, PlxBlockConfig>;

export interface PlxBlockConfigResult {
  getSlot(name: PlxSlotName): PlxSlotConfig | undefined;
  categoryConfig?: PlxCategoryConfig;
}

export interface PlxLineItem {
  key?: string;
  /** Display text, except for the items that become time slots: "availability" and "itemDateTime" stay raw. */
  text: string | AvailableTime[];
  value: unknown;
}

export interface FitnessClassRef {
  zelkClassId: string;
  brand: string;
}

/** Carries the first class at its time, when the offer's classes are known. */
export interface PlxTimeSlot extends Partial<FitnessClassRef> {
  time: string;
  available: boolean;
  location?: string;
  /** Present only when several classes start at this time. */
  classRefsAtTime?: FitnessClassRef[];
}

export interface PlxChinTrailing {
  type?: 'button' | 'icon';
  buttonText?: string;
  iconName?: string;
  isButtonDisabled?: boolean;
  disabledReason?: string;
}

/** Everything that one card draws. */
export interface PlxSlotData {
  imageArea: {
    image: { assetUrl: string; alt: string; fallbackUrl: string | null; fallbackUrls: string[] };
    badge: { title: string | null; iconName: string | null };
    /** A running countdown's label is in the badge, which `usePlxSlotData` keeps current. */
    countdown: { label: string | null; iconName?: string; startTime?: string; endTime?: string };
  };
  leading: {
    icon: string | null;
    imageUrl: string | null;
    fallbackImageUrl: string | null;
    fallbackImageUrls: string[];
    isLogo?: boolean;
  };
  middle: { heading: string; body: string; line1: PlxLineItem[]; line2: PlxLineItem[] };
  trailing: { icon: string | null; buttonText: string | null };
  chin: {
    leading: { icon: string };
    middle: { heading: string; body: string; availableVelloraSpots?: number; totalVelloraSpots?: number };
    trailing: PlxChinTrailing;
  };
  divider: { text: string | null };
  images: { url: string; alt: string }[];
  timeSlots: PlxTimeSlot[];
  headline: string;
}
