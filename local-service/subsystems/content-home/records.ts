/*
 * Makes the records that the home content is built from, in the shape that content queries expect.
 * Most makers go through record, which adds the id and the model key. Small records nest in larger
 * ones: routes go into heroes and checklist items, sections into blocks, and editorials into
 * article lists. Ids are derived from the caller's id or path, so the same input gives the same
 * id.
 */
import { type Motif, motifUrl } from '../pictures/catalog.ts';

/** Makers of content records. A field that is left out answers null, as an empty one does. */
const record = <Fields extends object>(model: string, id: string, fields: Fields) => ({
  id,
  _modelApiKey: model,
  ...fields,
});

/**
 * The inverse pair is the same two colors swapped, so a theme needs only two values.
 */
export const colorTheme = (name: string, backgroundColor: string, contentColor: string) => ({
  _modelApiKey: 'color_theme',
  name,
  backgroundColor: { hex: backgroundColor },
  backgroundColorInverse: { hex: contentColor },
  contentColor: { hex: contentColor },
  contentColorInverse: { hex: backgroundColor },
});

/**
 * One token serves as the name on each platform.
 */
export const icon = (token: string) =>
  record('icon', `icon-${token}`, { name: token, webName: token, derizName: token });

/** A link to a place in the app; the web has the same path. */
export const route = (path: string, name = '') =>
  record('route', `route-${path}`, { name, externalUrl: `/${path}`, externalUrlMobile: `zelkrewards://${path}` });

export const paragraph = (id: string, text: string) => record('editorial_text', id, { text });

interface SheetFields {
  title: string;
  subtitle?: string;
  content: object[];
  ctaText?: string;
  ctaRoute?: object;
}

export const sheet = (id: string, fields: SheetFields) =>
  record('sheet', id, { sheetType: 'SHEET', ctaStyle: 'primary', hideClose: false, ...fields });

interface TileFields {
  title: string;
  description: string;
  iconLink: object;
  iconTheme?: object;
  link: object;
  badgeText?: string;
  badgeTheme?: object;
  countdownTitle?: string;
  countdownDateTime?: string;
}

/**
 * Tags start out empty, and the optional fields appear only when the caller gives them.
 */
export const tile = (id: string, fields: TileFields) => record('tile', id, { tags: [], ...fields });

/**
 * Takes a bare path and wraps it in a route, so "wallet" links to "/wallet" on the web.
 */
export const checklistItem = (id: string, title: string, description: string, path: string) =>
  record('checklist_item', id, { title, description, ctaRoute: route(path) });

/**
 * The size goes into the picture's URL, so the same motif and id can be asked for in several
 * shapes.
 */
const picture = (motif: Motif, id: string, width: number, height: number) => {
  const url = motifUrl(motif, id, { width, height });
  return { id: `${id}-picture`, url, responsiveImage: { src: url, width } };
};

interface HeroFields {
  motif: Motif;
  title: string;
  description: string;
  ctaText: string;
  path: string;
  minimumAppVersion?: string;
}

/**
 * The motif and path are taken out because the record holds what is made from them, pictures and a
 * route. The remaining texts pass through as they are, including minimumAppVersion if set. Both
 * backgrounds share the motif and id and differ only in height, 380 against 786.
 */
export const hero = (id: string, { motif, path, ...texts }: HeroFields) =>
  record('hero', id, {
    heroType: 'BANNER',
    ...texts,
    cta: route(path),
    background: picture(motif, id, 960, 380),
    backgroundMobile: picture(motif, id, 960, 786),
    visibility: 'ALL',
  });

interface EditorialFields {
  motif: Motif;
  title: string;
  subtitle: string;
  /**
   * Serves as both the id and the name of the badge, so articles with the same text share a badge.
   */
  badge: string;
}

/** One article as the app and as the website tell of it. */
export const editorial = (id: string, { motif, title, subtitle, badge }: EditorialFields) => ({
  app: { id, title, sub: subtitle, heroImage: picture(motif, id, 686, 386), badge: { id: badge, name: badge } },
  web: {
    id: `${id}-web`,
    title,
    subtitle,
    slug: id,
    badge: { id: badge, name: badge },
    indexPhoto: picture(motif, id, 300, 180),
  },
});

/** A navigation tab that everybody sees. Its id is the one under which the app knows the tab. */
export const navigationTab = (id: string, name: string, iconName: string) =>
  record('tab', `block-${id}`, {
    tab: record('catalog_tab', id, {
      name,
      showVelloraContent: false,
      tabIcon: { url: `/-/static/content/icons/${iconName}.svg` },
    }),
    minimumAppVersion: '',
    employeeOverride: false,
    target: [],
  });

export const section = (id: string, title: string, content: object[]) =>
  record('zfy_section', id, { title, showTitle: true, sectionType: 'LIST', content });

/**
 * Sections are shown in the order of the list, and tests may reach into a block by position.
 */
export const block = (id: string, sections: object[]) => record('display_block', id, { display: 'STACK', sections });

/**
 * Splits each editorial into its two versions. Three articles give three web and three app entries
 * in the same order, so both lists tell of the same articles.
 */
export const articles = (id: string, title: string, list: ReturnType<typeof editorial>[]) =>
  record('zfy_editorial', id, {
    title,
    ctaText: 'See all',
    ctaRoute: route('neighborhood'),
    webEditorials: list.map(({ web }) => web),
    appEditorials: list.map(({ app }) => app),
  });
