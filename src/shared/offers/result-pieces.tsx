import type { FitnessClassItem } from '@core/features/fitness/types';
import type { ConciergeSummary } from '@core/features/placements/section-data';
import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { parseInTimezone } from '@core/services/time/date-time';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label, Paragraph } from '@kit/typography/families';
import { useHasLargerText } from '@kit/typography/larger-text';
import { View } from 'react-native';
import { sharedStyles } from './card-styles';

export interface SearchResultMetadataItem {
  icon?: IconToken;
  content: string;
}

export const resolveSearchResultImageUrl = (imageUrl?: string | null, fallbackImageUrl?: string | null) =>
  imageUrl || fallbackImageUrl || '';

interface Place {
  neighborhood?: string;
  distance?: string;
  cuisineType?: string;
}

export const buildLocationCuisineMetadata = ({
  neighborhood,
  distance,
  cuisineType,
}: Place = {}): SearchResultMetadataItem[] => [
  ...(neighborhood
    ? [{ icon: 'map-pin-fill', content: distance ? `${neighborhood} (${distance})` : neighborhood }]
    : []),
  ...(cuisineType ? [{ icon: 'fork-knife-vertical-fill', content: cuisineType }] : []),
];

export const buildFitnessLocationMetadata = ({
  neighborhood,
  distance,
  instructor,
  date,
}: Omit<Place, 'cuisineType'> & { instructor?: string; date?: string } = {}): SearchResultMetadataItem[] => [
  ...buildLocationCuisineMetadata({ neighborhood, distance }),
  ...(instructor ? [{ icon: 'user-fill', content: instructor }] : []),
  ...(date ? [{ icon: 'calendar-fill', content: date }] : []),
];

/** The studio of a class, who teaches it and when, on the studio's clock. */
export function buildClassMetadata(detail: (key: string) => string | undefined, item: FitnessClassItem) {
  const start = item.startDateTime && parseInTimezone(item.startDateTime, item.locationTimezone ?? undefined);
  return buildFitnessLocationMetadata({
    neighborhood: detail('merchant') ?? detail('neighborhood'),
    distance: detail('distance'),
    instructor: item.instructorName,
    date: start && !Number.isNaN(start.getTime()) ? start.format(DAY_AND_TIME) : undefined,
  });
}

/** Where a card's merchant is, and what it serves or teaches. */
export function buildCardMetadata(detail: (key: string) => string | undefined, isDining: boolean) {
  const specialty = detail('cuisine');
  const place = { neighborhood: detail('neighborhood'), distance: detail('distance') };
  const items = buildLocationCuisineMetadata({ ...place, cuisineType: isDining ? specialty : undefined });
  return specialty && !isDining ? [...items, { icon: 'tag-fill', content: specialty }] : items;
}

interface MetadataProps {
  content: readonly SearchResultMetadataItem[];
  display?: 'row' | 'col';
  singleLine?: boolean;
}

export function SearchResultMetadata({ content, display = 'row', singleLine: isLimited = false }: MetadataProps) {
  const styles = useThemedStyles(sharedStyles);
  const singleLine = !useHasLargerText() && isLimited;
  const isRow = display === 'row';
  return (
    <View
      style={{
        flexDirection: isRow ? 'row' : 'column',
        flexWrap: isRow && !singleLine ? 'wrap' : 'nowrap',
        columnGap: 12,
        rowGap: 2,
      }}
    >
      {content.map(({ icon, content: text }) => (
        <View key={text} style={[styles.highlightRow, styles.bulletText]}>
          {icon && <Icon token={icon} size="content-2xs-h" color={SECONDARY_COLOR} />}
          <Secondary.Xs numberOfLines={singleLine ? 1 : undefined} style={styles.bulletText}>
            {text}
          </Secondary.Xs>
        </View>
      ))}
    </View>
  );
}

export function SearchResultHighlights({ highlights, isAi }: { highlights: readonly string[]; isAi?: boolean }) {
  const styles = useThemedStyles(sharedStyles);
  if (highlights.length === 0) return null;
  return (
    <Box gap="between-xs">
      {highlights.map((text) => (
        <View key={text} style={styles.highlightRow}>
          <Label.Sm aria-hidden accessible={false} color={SECONDARY_COLOR} style={{ alignSelf: 'flex-start' }}>
            •
          </Label.Sm>
          <Paragraph.Sm color={SECONDARY_COLOR} style={[styles.bulletText, isAi && styles.italicText]}>
            {text}
          </Paragraph.Sm>
        </View>
      ))}
    </Box>
  );
}

export function SearchResultConciergeMiddle({ heading, bullets = [] }: Partial<ConciergeSummary>) {
  if (!heading && bullets.length === 0) return null;
  return (
    <Box gap="between-2xs">
      {heading && <Label.Sm weight="emphasis">{heading}</Label.Sm>}
      <SearchResultHighlights highlights={bullets} />
    </Box>
  );
}
