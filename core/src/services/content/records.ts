/** Records of the content service, in the form in which the fragments select them. Any text may be missing. */
type Text = string | null;

/**
 * The literal in _modelApiKey tells the members of a union apart: comparing it with 'tile' narrows
 * a section's content to TileRecord. Records that extend this without a Kind accept any string
 * there and can't be narrowed that way.
 */
interface ContentRecord<Kind extends string = string> {
  id: string;
  _modelApiKey: Kind;
}

interface Picture {
  url: string;
  responsiveImage?: { src: string; width: number };
}

interface Color {
  hex: string;
}

export interface ColorThemeRecord {
  _modelApiKey: string;
  name: string;
  /**
   * Each of the four colors may be null by itself, so one being there says nothing of the others.
   */
  backgroundColor: Color | null;
  backgroundColorInverse: Color | null;
  contentColor: Color | null;
  contentColorInverse: Color | null;
}

export interface IconRecord extends ContentRecord<'icon'> {
  name: string;
  webName: Text;
  /** The token under which the kit draws the icon. */
  derizName: Text;
}

export interface StatusLevelRecord extends ContentRecord<'status_level'> {
  order: number;
  position: number;
  statusName: string;
  displayName: string;
  /** Missing, like the spend, for a level that members are invited to. */
  statusThreshold: number | null;
  statusThresholdSpend: number | null;
  /**
   * Benefits can lead to a sheet, its list items to tiers, and tiers are status levels again. The
   * types go round, but an answer ends where its query stops selecting, so the links along the way
   * are optional.
   */
  benefits?: StatusBenefitRecord[];
}

/** Only the query with benefits selects the optional fields. */
export interface StatusBenefitRecord {
  id: string;
  benefitName: string;
  sheetOrPage?: Text;
  icon?: { url: string; responsiveImage: { src: string; width: number } | null } | null;
  page?: { id: string; slug: string } | null;
  sheet?: SheetRecord | null;
  showNewBadge?: boolean | null;
}

export interface RouteRecord extends ContentRecord<'route'> {
  name: Text;
  externalUrl?: Text;
  /** The address inside the app; it goes before the one on the web. */
  externalUrlMobile?: Text;
  navigationRef?: { id: string; _modelApiKey: string; name: string } | null;
}

export interface EditorialTextRecord extends ContentRecord<'editorial_text'> {
  /** Markdown. */
  text: string;
}

export interface EditorialHighlightTextRecord extends ContentRecord<'editorial_highlight_text_block'> {
  title: Text;
  subtitle: Text;
  body: Text;
  borderWidth: number | null;
  footer: Text;
  createdAt: string;
  colorTheme: ColorThemeRecord | null;
}

export interface IconListItemRecord extends ContentRecord<'icon_list_item'> {
  text: Text;
  description: Text;
  /**
   * Unlike Picture, the responsive image here gives the size without a src; the address is the url
   * beside it. customData has no known form and must be checked before use.
   */
  icon: { url: string; customData: unknown; responsiveImage: { width: number; height: number } | null } | null;
  iconColorTheme: ColorThemeRecord | null;
  textColorTheme: ColorThemeRecord | null;
  variant: Text;
  tiers?: StatusLevelRecord[];
}

/**
 * The text blocks that a sheet or an info modal can hold, told apart by _modelApiKey.
 */
export type TextBlockRecord = EditorialTextRecord | EditorialHighlightTextRecord | IconListItemRecord;

export interface SheetRecord extends ContentRecord<'sheet'> {
  sheetType: Text;
  /** No limit when absent or 0. */
  maxDisplayTimes: number | null;
  title: Text;
  subtitle: Text;
  content?: TextBlockRecord[];
  ctaStyle: Text;
  ctaText: Text;
  ctaRoute: RouteRecord | null;
  hideClose: boolean | null;
}

export interface InfoModalRecord {
  id: string;
  title: Text;
  content?: TextBlockRecord[];
  ctaStyle: Text;
  ctaText: Text;
  headerImage: Picture | null;
  /**
   * Both the header video and the video inside it can be null, so each needs its own check.
   */
  headerVideo: { video: { streamingUrl: string; thumbnailUrl: string } | null } | null;
}

export interface TagRecord {
  id: string;
  name: string;
  displayName: string;
  colorTheme?: ColorThemeRecord | null;
  icon?: IconRecord | null;
}

export interface BenefitSectionRecord extends ContentRecord<'benefit_section'> {
  slug: string;
  rank: number | null;
  tags?: TagRecord[];
}

export interface TileRecord extends ContentRecord<'tile'> {
  /**
   * A bare picture address, whereas iconLink is an icon record with names.
   */
  icon: { id: string; url: string } | null;
  iconLink: IconRecord | null;
  iconTheme: ColorThemeRecord | null;
  titleTheme: ColorThemeRecord | null;
  descriptionTheme: ColorThemeRecord | null;
  title: Text;
  description: Text;
  /**
   * Check _modelApiKey before reading more: 'route', 'sheet' and 'benefit_section' carry different
   * fields. Null means that the tile leads nowhere.
   */
  link: RouteRecord | SheetRecord | BenefitSectionRecord | null;
  badgeText: Text;
  badgeTheme: ColorThemeRecord | null;
  countdownDateTime: Text;
  countdownTitle: Text;
  statusLevel: StatusLevelRecord | null;
  tags?: TagRecord[];
}

export interface HeroRecord extends ContentRecord<'hero'> {
  heroType: Text;
  title: Text;
  description: Text;
  disclaimer: Text;
  ctaText: Text;
  minimumAppVersion: Text;
  cta: RouteRecord | null;
  backgroundColor: Color | null;
  background: Picture | null;
  backgroundMobile: Picture | null;
  badge: Text;
  ctaType: Text;
  ctaUrl: Text;
  visibility: Text;
}

export interface ChecklistItemRecord extends ContentRecord<'checklist_item'> {
  description: Text;
  title: Text;
  ctaRoute: RouteRecord | null;
}

export interface ZfySectionRecord extends ContentRecord<'zfy_section'> {
  title: Text;
  showTitle: boolean;
  /**
   * Heroes, tiles and checklist items can stand in one list, so a reader has to branch on
   * _modelApiKey for each entry.
   */
  content?: (HeroRecord | TileRecord | ChecklistItemRecord)[];
  sectionType: Text;
}

/**
 * App and web editorials carry no _modelApiKey; they come in separate lists, so nothing has to
 * tell them apart. The second line is called sub here and subtitle in WebEditorialRecord.
 */
export interface EditorialRecord {
  id: string;
  title: string;
  sub: Text;
  heroImage: { id: string; url: string } | null;
  badge: { id: string; name: string } | null;
}

export interface WebEditorialRecord {
  id: string;
  title: string;
  subtitle: Text;
  slug: string;
  badge: { id: string; name: string } | null;
  indexPhoto: (Picture & { id: string }) | null;
}

export interface ZfyEditorialRecord extends ContentRecord<'zfy_editorial'> {
  title: Text;
  ctaRoute: RouteRecord | null;
  ctaText: Text;
  webEditorials?: WebEditorialRecord[];
  appEditorials?: EditorialRecord[];
}

export interface DisplayBlockRecord extends ContentRecord<'display_block'> {
  display: Text;
  /**
   * A 'zfy_section' keeps its entries in content, a 'zfy_editorial' in its two editorial lists.
   */
  sections?: (ZfySectionRecord | ZfyEditorialRecord)[];
}

export interface CatalogTabRecord extends ContentRecord {
  name: string;
  showVelloraContent: boolean;
  tabIcon: { url: string } | null;
}

/** One navigation tab of a content group, with the rules that say who sees it. */
export interface TabBlock extends ContentRecord {
  tab: CatalogTabRecord;
  /**
   * Parsed with Date.parse. The tab shows from publishTime on and is gone from unpublishTime on;
   * null or an empty text sets no bound.
   */
  publishTime: Text;
  unpublishTime: Text;
  /**
   * Both version bounds include the version they name: with 4.9.0 as minimum and maximum, app
   * 4.9.0 passes. An empty text sets no bound.
   */
  minimumAppVersion: Text;
  maximumAppVersion?: Text;
  /** Employees see the tab whatever the other rules say. */
  employeeOverride: boolean;
  /**
   * Absent or empty means that the tab is for everybody; otherwise one id that fits the member is
   * enough.
   */
  target?: { id: string }[];
}
