/*
 * Lists the gallery's pages as data: address, title, group and a function that imports the module.
 * Nothing is imported until `load` is called, so reading the list doesn't run the pages. Entries
 * of one group stand together. The screens at the end are short tuples mapped into full entries,
 * which gives them their group and full-screen flag in one place; `as const` there keeps each
 * tuple's positions typed.
 */
import type { ComponentType } from 'react';

/**
 * Describes a page without loading it, so titles and groups can be shown before any page code is
 * needed.
 */
export interface GalleryPage {
  /** The last part of the page's address: /gallery/<family>. */
  family: string;
  /**
   * For people to read. It can change freely, while changing `family` changes the page's address.
   */
  title: string;
  /**
   * A closed set, so a misspelled group fails type checking instead of starting a new one.
   */
  group: 'Foundations' | 'Controls' | 'Surfaces' | 'Screen pieces' | 'Kits' | 'Screens';
  /**
   * Matches what `import()` gives for a module with a default export. The component takes no
   * required props, so a page has to get its data and state by itself. A module with just named
   * exports doesn't fit this type.
   */
  load: () => Promise<{ default: ComponentType }>;
  /** Takes the whole window: the switches are only in the address then. */
  isFullScreen?: boolean;
}

/** One line a page. Its module's default export is the page's content; the frame scrolls it and gives it a theme. */
export const pages: GalleryPage[] = [
  { family: 'colors', title: 'Colors', group: 'Foundations', load: () => import('./foundations/Colors') },
  { family: 'palettes', title: 'Context palettes', group: 'Foundations', load: () => import('./foundations/Palettes') },
  { family: 'type', title: 'Type', group: 'Foundations', load: () => import('./foundations/Type') },
  { family: 'icons', title: 'Icons', group: 'Foundations', load: () => import('./foundations/Icons') },
  { family: 'marks', title: 'Marks and motion', group: 'Foundations', load: () => import('./foundations/Marks') },
  {
    family: 'materials',
    title: 'Materials and pictures',
    group: 'Foundations',
    // Each path is written out as a literal in its own `import()`, because bundlers find the
    // modules to split off by reading these calls. A path built from `family` would lose that, and
    // the type check on the module with it.
    load: () => import('./foundations/Materials'),
  },
  { family: 'shapes', title: 'Shadows and shapes', group: 'Foundations', load: () => import('./foundations/Shapes') },
  { family: 'buttons', title: 'Buttons', group: 'Controls', load: () => import('./controls/ButtonsPage') },
  { family: 'rows', title: 'Rows', group: 'Controls', load: () => import('./controls/RowsPage') },
  { family: 'chips', title: 'Chips and badges', group: 'Controls', load: () => import('./controls/ChipsPage') },
  {
    family: 'selection',
    title: 'Check box, radio, switch',
    group: 'Controls',
    // The on/off switch is here; the `switches` family below holds sliders, segments and steppers.
    load: () => import('./controls/SelectionPage'),
  },
  {
    family: 'text-entries',
    title: 'Text entries',
    group: 'Controls',
    load: () => import('./controls/TextEntriesPage'),
  },
  {
    family: 'choices',
    title: 'Select boxes, menus, tiles',
    group: 'Controls',
    load: () => import('./controls/ChoicesPage'),
  },
  {
    family: 'switches',
    title: 'Sliders, segments, steppers',
    group: 'Controls',
    load: () => import('./controls/SwitchesPage'),
  },
  {
    family: 'thumbnails',
    title: 'Thumbnails and avatars',
    group: 'Controls',
    load: () => import('./controls/ThumbnailsPage'),
  },
  {
    family: 'navigation',
    title: 'Navigation buttons',
    group: 'Controls',
    load: () => import('./controls/NavigationPage'),
  },
  { family: 'skeletons', title: 'Skeletons', group: 'Controls', load: () => import('./controls/SkeletonsPage') },
  { family: 'older', title: 'Older controls', group: 'Controls', load: () => import('./controls/OlderPage') },
  { family: 'sheets', title: 'Sheets', group: 'Surfaces', load: () => import('./surfaces/Sheets') },
  { family: 'toolbars', title: 'Toolbars and layout', group: 'Surfaces', load: () => import('./surfaces/Toolbars') },
  {
    family: 'parallax',
    title: 'Parallax header',
    group: 'Surfaces',
    load: () => import('./surfaces/Parallax'),
    isFullScreen: true,
  },
  { family: 'cards', title: 'Cards', group: 'Surfaces', load: () => import('./surfaces/Cards') },
  {
    family: 'inline-sheet',
    title: 'Sheet over a map',
    group: 'Surfaces',
    load: () => import('./surfaces/InlineSheet'),
    isFullScreen: true,
  },
  { family: 'toasts', title: 'Toasts', group: 'Surfaces', load: () => import('./surfaces/Toasts') },
  {
    family: 'page',
    title: 'Page',
    group: 'Screen pieces',
    // This example brings its own page with a header and footer that stay put, so it needs the
    // whole window.
    load: () => import('./screen-pieces/PageExample'),
    isFullScreen: true,
  },
  {
    family: 'list-page',
    title: 'Page with a long list',
    group: 'Screen pieces',
    // Full screen as well, since the example renders its own page frame around the list.
    load: () => import('./screen-pieces/ListExample'),
    isFullScreen: true,
  },
  {
    family: 'row-groups',
    title: 'Row groups and text',
    group: 'Screen pieces',
    // Not full screen: the module renders plain specimens, which rely on the gallery's frame for
    // scrolling.
    load: () => import('./screen-pieces/RowsExample'),
  },
  {
    family: 'states',
    title: 'Loading, empty and error',
    group: 'Screen pieces',
    load: () => import('./screen-pieces/StatesExample'),
  },
  {
    family: 'form',
    title: 'Form',
    group: 'Screen pieces',
    load: () => import('./screen-pieces/FormExample'),
    isFullScreen: true,
  },
  {
    family: 'review-page',
    title: 'Review and result',
    group: 'Screen pieces',
    // The address and the module's name differ here. This page is also separate from
    // `review-and-pay`, which is under Screens.
    load: () => import('./screen-pieces/CheckoutExample'),
    isFullScreen: true,
  },
  {
    family: 'message-page',
    title: 'Message page',
    group: 'Screen pieces',
    load: () => import('./screen-pieces/MessageExample'),
    isFullScreen: true,
  },
  { family: 'map', title: 'Map', group: 'Kits', load: () => import('./kits/MapPage') },
  { family: 'calendar', title: 'Calendar', group: 'Kits', load: () => import('./kits/CalendarPage') },
  { family: 'date-time', title: 'Date and time', group: 'Kits', load: () => import('./kits/DateTimePage') },
  { family: 'charts', title: 'Charts', group: 'Kits', load: () => import('./kits/ChartsPage') },
  { family: 'image-viewer', title: 'Image viewer', group: 'Kits', load: () => import('./kits/ImageViewerPage') },
  { family: 'video', title: 'Video', group: 'Kits', load: () => import('./kits/VideoPage') },
  { family: 'web-view', title: 'Web view', group: 'Kits', load: () => import('./kits/WebViewPage') },
  { family: 'pdf', title: 'PDF', group: 'Kits', load: () => import('./kits/PdfPage') },
  { family: 'upload', title: 'Pick and upload', group: 'Kits', load: () => import('./kits/UploadPage') },
  ...(
    [
      ['rent-home', 'Rent home', () => import('./screens/RentHome')],
      ['review-and-pay', 'Review and pay', () => import('./screens/ReviewAndPay')],
      ['for-you', 'For you', () => import('./screens/ForYou')],
      ['wallet', 'Wallet', () => import('./screens/Wallet')],
      ['nearby', 'Nearby', () => import('./screens/Nearby')],
      ['concierge', 'Concierge', () => import('./screens/Concierge')],
    ] as const
  ).map(([family, title, load]): GalleryPage => ({ family, title, group: 'Screens', load, isFullScreen: true })),
];
