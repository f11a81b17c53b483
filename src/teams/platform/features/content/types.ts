import type { ColorThemeRecord, IconRecord } from '@core/services/content/records';

export interface InlineButtonRecord {
  id: string;
  text: string | null;
  url: string | null;
  /** "external" leaves the app. */
  linkType?: string | null;
  variant?: string | null;
  intent?: string | null;
  colorTheme?: ColorThemeRecord | null;
  icon?: IconRecord | null;
}

export interface ButtonGroupRecord {
  id: string;
  buttons: InlineButtonRecord[];
}

export interface ImageGroupRecord {
  id: string;
  images: { url: string }[];
}

export interface CollectionRecord {
  id?: string;
  title?: string;
  description?: string;
}
