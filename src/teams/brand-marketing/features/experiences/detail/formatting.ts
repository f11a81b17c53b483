import type { ExperienceMedia } from '@core/features/experiences/types';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { ownValue } from '@core/services/utilities/own-value';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { createCostFormatter, formatInZone, getMuxThumbnailUrl } from '../rules';

/** The width of an experience's cover picture over its height. */
export const COVER_IMAGE_ASPECT_RATIO = 3.29;

const CATEGORY_NAMES: Readonly<Record<string, string>> = {
  dining: 'Dining',
  entertainment: 'Entertainment',
  wellness: 'Wellness',
  travel: 'Travel',
  shopping: 'Shopping',
  fitness: 'Fitness',
};

const costFormatting = {
  formatCost: createCostFormatter(toCurrencyString),
};

/** The same object at every call. */
export const useCostFormatting = () => costFormatting;

const experienceData = {
  formatDate: (date: string, timeZone?: string) => formatInZone(date, 'ddd, MMMM D', timeZone),
  formatTime: (date: string, timeZone?: string) => formatInZone(date, 'h:mm A', timeZone),
  getCategoryDisplayName: (category: string) => ownValue(CATEGORY_NAMES, category.toLowerCase()) ?? category,
  processMediaUrls: (media: readonly ExperienceMedia[] = []) =>
    media.filter(({ type, url }) => type === 'image' && url).map(({ url }) => url),
};

/** The same object at every call. */
export const useExperienceData = () => experienceData;

/** Pictures, and a still for each video. */
export const getGalleryUrls = (media: readonly ExperienceMedia[] = []): string[] =>
  media.flatMap(({ type, url }) => (type === 'video' ? getMuxThumbnailUrl(url, { width: 640 }) : url) || []);

const GAP = 4;

const sheet = createThemedStyleSheet({
  gallery: { borderRadius: 16, overflow: 'hidden', gap: GAP },
  cover: { width: '100%', aspectRatio: COVER_IMAGE_ASPECT_RATIO },
  /** Three in a row at most. */
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  picture: { flexGrow: 1, flexBasis: '30%', aspectRatio: 1.35 },
  highlights: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 8 },
  highlight: { flexDirection: 'row', flexShrink: 1, alignItems: 'center', gap: 6 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});

export const useExperienceStyles = () => useThemedStyles(sheet);
