import type { ConciergeCondition } from '@core/features/placements/routing';

export type DisplayContext = 'page' | 'result';
export type PageTemplate = 'core' | 'map';

export const AncillaryDetailItemType = { LINK: 'LINK', MODAL: 'MODAL', INFO: 'INFO' } as const;
export type AncillaryDetailItemType = keyof typeof AncillaryDetailItemType;

/** A row at the foot of a page. A LINK leaves the app, a MODAL opens a sheet, and an INFO only states its value. */
export interface AncillaryDetailItem {
  type: AncillaryDetailItemType;
  detail: 'hours' | 'address' | 'phone';
  label: string;
  icon: string;
}

export interface ConciergePayload {
  variant: string;
  when?: ConciergeCondition | ConciergeCondition[];
  /** Serves when no payload of the wanted variant matches. */
  default?: boolean;
  /** The facts to hand over: the name each gets, and its dotted path in the merchant. */
  fields: { key: string; field: string }[];
  prompts: string[];
}

export interface ConciergePayloadConfig {
  text: string;
  payloads: ConciergePayload[];
}

/** Carried from an item into its plan entry unchanged. */
export const ITEM_SETTINGS = [
  'format',
  'type',
  'action',
  'computed',
  'jsonFormat',
  'endpointNote',
  'note',
  'widget',
] as const;
type ItemSettings = Partial<Record<(typeof ITEM_SETTINGS)[number], unknown>>;

interface Labeled {
  /** Selects the component that draws the item. */
  key: string;
  label?: { text?: string; icon?: string };
  /** Wins over `label.icon`. */
  icon?: string;
  endpoint?: string;
}

export interface DisplayKeyItem extends Labeled, ItemSettings {
  /** On "conciergePickupButton", like `conciergePayload`. */
  text?: string;
  conciergePayload?: ConciergePayload[];
  field?: string;
  fields?: (string | { field?: string; fallbackField?: string })[];
  /** On "plxOffers". */
  screenId?: string;
  /** On "ancillaryDetailsItems". */
  items?: AncillaryDetailItem[];
}

export interface CategoryDetailItem extends Labeled {
  enabled?: boolean;
  fields?: { field?: string }[];
}

export interface BodySectionConfig {
  name: string;
  label?: string;
  sectionTitle?: string;
  displayKeys: DisplayKeyItem[];
}

export type PageListName = 'header' | 'actionHeader' | 'actionBody' | 'actionFooter' | 'footer';

export interface PagePart extends Record<PageListName, DisplayKeyItem[]> {
  mainBody?: { bodySections: BodySectionConfig[] };
}

export const RESULT_LISTS = ['thumbnail', 'title', 'result_details', 'result_body'] as const;

export interface MerchantEntityConfig {
  /** The category token. */
  category: string;
  page: Partial<Record<PageTemplate, PagePart>> & {
    templateType: { core: 'FULL_WIDTH_CORE' | 'ACTION_CORE'; map: 'FULL_WIDTH_MAP' };
    conciergePayload?: ConciergePayload[];
  };
  result?: Record<(typeof RESULT_LISTS)[number], DisplayKeyItem[]>;
  merchantCategoryDetail?: CategoryDetailItem[];
}

export interface DisplayKeyEntry {
  enabled: boolean;
  label?: string;
  dataSource: ItemSettings & {
    endpoint?: string;
    fields?: string[];
    fallbackFields?: string[];
    screenId?: string;
    items?: AncillaryDetailItem[];
    icon?: string;
  };
}

export interface LayoutSection {
  name: string;
  displayKeys: string[];
}

export interface MerchantDisplayPlan {
  categoryToken: string;
  coreTemplate: string;
  mapTemplate: string;
  context: DisplayContext;
  layout: { sections: LayoutSection[] };
  displayKeys: Partial<Record<string, DisplayKeyEntry>>;
  plxScreenId?: string;
  merchantCategoryDetail?: CategoryDetailItem[];
}

/** The display registry gives a `name` and a `label`, the merchant-entity registry a `sectionTitle`. */
export interface BodyLayoutSection {
  name?: string;
  label?: string;
  sectionTitle?: string;
  displayKeys: string[];
}

interface ActionLayout {
  description: string;
  displayKeys: string[];
}

export interface MerchantPageLayout {
  description: string;
  header: string[];
  actionHeader: ActionLayout;
  actionBody: ActionLayout;
  actionFooter: ActionLayout;
  mainBody: { description: string; bodySections: BodyLayoutSection[] };
  footer: string[];
}

export interface MerchantPageConfig extends MerchantDisplayPlan {
  pageLayout: MerchantPageLayout;
}

export interface DisplayKeyGatingRule {
  dataSource: string;
  /** A dotted path, like each of `requiredFields`. */
  field: string;
  /** Compared without regard to case. */
  allowedValues: string[];
  requiredFields: string[];
}
