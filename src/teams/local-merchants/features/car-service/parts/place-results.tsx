import type { RidePlace } from '@core/features/rides/types';
import { originOf } from '@core/services/config/origins';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

export const PlaceIconEnum = { Location: 'location', Home: 'home', Recent: 'recent', Place: 'place' } as const;
export type PlaceIconEnum = (typeof PlaceIconEnum)[keyof typeof PlaceIconEnum];

const ICONS: Record<PlaceIconEnum, IconToken> = {
  location: 'nav-arrow-fill',
  home: 'house-simple-fill',
  recent: 'clock-counter-clockwise-regular',
  place: 'map-pin-regular',
};

export const PlaceIcon = ({ name }: { name: PlaceIconEnum }) => (
  <Icon token={ICONS[name]} size="content-sm" color="action/foreground/content/secondary" />
);

const Row = ({ kind, children }: { kind: PlaceIconEnum; children: ReactNode }) => (
  <Box flexDirection="row" alignItems="center" gap="between-md" py="padding-2xl">
    <PlaceIcon name={kind} />
    {children}
  </Box>
);

interface ResultProps {
  kind?: PlaceIconEnum;
  title: string;
  subtitle?: string;
  isLoading?: boolean;
  onPress?: () => void;
}

export const PlaceSearchResult = ({ kind = 'place', title, subtitle, isLoading = false, onPress }: ResultProps) => (
  <PressTarget role="button" onPress={onPress}>
    <Row kind={kind}>
      <View style={styles.texts}>
        <Heading.Xxs weight="standard" color="element/foreground/content/on-surface-alternate" mask>
          {title}
        </Heading.Xxs>
        {Boolean(subtitle) && (
          <Body.Sm color="action/foreground/content/secondary" mask>
            {subtitle}
          </Body.Sm>
        )}
      </View>
      {isLoading && <LoaderTripleDot />}
    </Row>
  </PressTarget>
);

export const PlaceSearchResultLoader = () => (
  <Row kind="place">
    <View style={styles.texts}>
      <Skeleton width={120} height={16} borderRadius={4} />
      <Skeleton width={180} height={16} borderRadius={4} />
    </View>
  </Row>
);

export const PlaceSearchResultsLoader = ({ count = 5 }: { count?: number }) => (
  <Box gap="between-sm">
    {Array.from({ length: count }, (_, index) => (
      <PlaceSearchResultLoader key={index} />
    ))}
  </Box>
);

export const MapPlaceHolder = `${originOf('static')}/content/maps/placeholder`;

/** A stretch of map with a dot in its middle. */
export function PlaceholderMap() {
  const { type, newTheme } = useZelkTheme();
  const { color } = newTheme;
  const accent = color['visual/accent/accent-primary'];
  return (
    <View style={styles.map} aria-hidden>
      <CoreImage source={{ uri: `${MapPlaceHolder}/${type}` }} style={styles.mapPicture} alt="" />
      <View style={styles.markerArea}>
        <View style={[styles.halo, { backgroundColor: accent }]} />
        <View
          style={[
            styles.dot,
            { backgroundColor: accent, borderColor: color['element/foreground/content/inverse/inverse-on-surface'] },
          ]}
        />
      </View>
    </View>
  );
}

const NoResults = ({ children }: { children: ReactNode }) => (
  <Box alignItems="center" justifyContent="center" gap="between-md" mt="between-4xl" pb="padding-4xl">
    <PlaceholderMap />
    {children}
  </Box>
);

export const PlaceSearchEmpty = ({
  title = 'Search for a place',
  subtitle = 'Start typing to find a place.',
}: {
  title?: string;
  subtitle?: string;
}) => (
  <NoResults>
    <Heading.Sm color="element/foreground/content/on-surface" style={styles.centered}>
      {title}
    </Heading.Sm>
    <Body.Sm color="element/foreground/content/on-surface-alternate" style={styles.centered}>
      {subtitle}
    </Body.Sm>
  </NoResults>
);

export const PlaceSearchResultsEmpty = () => (
  <NoResults>
    <Heading.Sm color="element/foreground/content/on-surface">No places found.</Heading.Sm>
  </NoResults>
);

export const PlaceSearchResultsError = ({ message }: { message?: string }) => (
  <NoResults>
    <Heading.Sm color="validation/foreground/content/error" style={styles.centered}>
      Error loading places. Please try again.
    </Heading.Sm>
    {Boolean(message) && (
      <>
        <Body.Sm color="validation/foreground/content/error">------</Body.Sm>
        <Body.Sm color="validation/foreground/content/error" style={[styles.centered, { marginTop: 4 }]}>
          {message}
        </Body.Sm>
      </>
    )}
  </NoResults>
);

interface ResultsProps {
  isLoading?: boolean;
  isError?: boolean;
  error?: ZelkErrorDetails;
  results?: readonly RidePlace[];
  onPlaceSelected?: (place: RidePlace) => void;
}

export function PlaceSearchResults({ isLoading, isError, error, results = [], onPlaceSelected }: ResultsProps) {
  if (isLoading) return <PlaceSearchResultsLoader />;
  if (isError) return <PlaceSearchResultsError message={getErrorMessage(error)} />;
  if (results.length === 0) return <PlaceSearchResultsEmpty />;
  return (
    <Box gap="between-sm">
      {results.map((place) => (
        <PlaceSearchResult
          key={place.id}
          title={place.mainText}
          subtitle={place.secondaryText}
          onPress={() => onPlaceSelected?.(place)}
        />
      ))}
    </Box>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1, gap: 2 },
  centered: { textAlign: 'center' },
  map: { width: '100%', aspectRatio: 2, borderRadius: 12, overflow: 'hidden' },
  mapPicture: { width: '100%', height: '100%' },
  markerArea: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  halo: { position: 'absolute', width: 44, height: 44, borderRadius: 22, opacity: 0.2 },
  dot: { width: 18, height: 18, borderRadius: 9, borderWidth: 2 },
});
