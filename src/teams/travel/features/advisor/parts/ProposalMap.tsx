import { MarkerDetails } from '@app/shared/maps/MarkerDetails';
import { pluralizeUnit } from '@core/services/text/words';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { MapLine, MapMarker, MapView } from '@platform/map';
import { curvedPath } from '@platform/map/curved-path';
import { MapClusters } from '@platform/map/MapClusters';
import {
  chooseShownItem,
  getGroupedActivityItems,
  getGroupedFlightItems,
  getGroupedHotelItems,
  splitRecommendedItems,
} from '@travel/trips/recommendations-groups';
import {
  addFlightMarkers,
  filterProposalMapMarkers,
  getFlightLines,
  getProposalMapMarkers,
  type ProposalMapMarker,
} from '@travel/trips/recommendations-map';
import { getPrimaryActivityIds } from '@travel/trips/recommendations-proposal';
import { ActivityType, type Trip } from '@travel/trips/types';
import { useState } from 'react';
import { View } from 'react-native';

const ACTIVITY_ICONS: Partial<Record<ActivityType, IconToken>> = {
  [ActivityType.RESTAURANT]: 'fork-knife-fill',
  [ActivityType.ENTERTAINMENT]: 'ticket-fill',
  [ActivityType.SHOPPING]: 'shopping-bag-fill',
};

function getIcon({ type, activityType }: ProposalMapMarker): IconToken {
  if (type === 'hotel') return 'bed-fill';
  return type === 'flight' ? 'airplane-tilt-fill' : (ACTIVITY_ICONS[activityType ?? 'OTHER'] ?? 'camera-fill');
}

/** One option of each choice, as in the list. JFK would lie under the EWR of another option. */
function selectFlights(trip: Trip) {
  const { flights } = splitRecommendedItems(trip.itinerary?.items ?? []);
  const shown = getGroupedFlightItems(flights).map(chooseShownItem);
  const markers: ProposalMapMarker[] = [];
  const shownIds = new Set<string>();
  for (const { flightRecommendation } of shown) {
    addFlightMarkers(flightRecommendation.offerDetails, shownIds, markers);
  }
  return { markers, lines: getFlightLines(shown) };
}

/** The same of a segment’s hotels and activities. */
function selectPlaces(trip: Trip, tabId: string): ProposalMapMarker[] {
  const markers = getProposalMapMarkers(trip);
  const { hotels, activities } = splitRecommendedItems(trip.itinerary?.items ?? []);
  const shownHotels = getGroupedHotelItems(hotels).map(chooseShownItem);
  const shownHotelIds = new Set(shownHotels.map(({ hotelRecommendation }) => hotelRecommendation.id));
  const shownActivityIds = getPrimaryActivityIds(trip, getGroupedActivityItems(activities).map(chooseShownItem));
  return filterProposalMapMarkers(markers, shownHotelIds, tabId, null, shownActivityIds);
}

interface Props {
  trip: Trip;
  tabId: string;
  onOpen: (marker: ProposalMapMarker) => void;
}

/** Closer together than this, one pin would hide the icon of another. */
const CLUSTER_RADIUS = 26;
const toPoint = ({ lat, lng }: { lat: number; lng: number }) => ({ latitude: lat, longitude: lng });

export function ProposalMap({ trip, tabId, onOpen }: Props) {
  const styles = useThemedStyles(themedStyles);
  const { type, newTheme } = useZelkTheme();
  const [selectedId, setSelectedId] = useState<string>();
  const { markers, lines } =
    tabId === 'flights' ? selectFlights(trip) : { markers: selectPlaces(trip, tabId), lines: [] };
  const selected = markers.find(({ id }) => id === selectedId);
  const singularUnitName = tabId === 'flights' ? 'airport' : 'idea';
  const describeCount = (count: number) => pluralizeUnit({ count, singularUnitName, showCount: true });
  if (markers.length === 0) {
    return (
      <View style={styles.empty}>
        <EmptyState
          icon="map-trifold-regular"
          title="Nothing to show on the map"
          text="These ideas have no address yet."
        />
      </View>
    );
  }
  return (
    <View style={styles.fill}>
      <MapView
        label="Map of the proposal"
        colorScheme={type}
        initialTarget={{ points: markers.map(toPoint), margin: 56, maxZoom: 14 }}
        padding={{ top: 32, right: 24, bottom: 180, left: 24 }}
        onPress={() => setSelectedId(undefined)}
        testID="proposal-map"
      >
        {lines.map(({ origin, destination }) => (
          <MapLine
            key={`${origin.lat},${origin.lng}-${destination.lat},${destination.lng}`}
            points={curvedPath(toPoint(origin), toPoint(destination))}
            color={newTheme.color['visual/accent/accent-context']}
          />
        ))}
        <MapClusters
          items={markers.map((marker) => ({ ...toPoint(marker), id: marker.id, marker }))}
          radius={CLUSTER_RADIUS}
          separateId={selectedId}
          getClusterLabel={describeCount}
          renderCluster={(count) => (
            <View style={styles.marker}>
              <Label.Sm>{describeCount(count)}</Label.Sm>
            </View>
          )}
          renderItem={({ marker }) => {
            const isSelected = marker.id === selectedId;
            // An airport has no card to show.
            const meaning =
              marker.type === 'flight'
                ? { label: `${marker.id.slice(0, 3)} ${marker.label}` }
                : { label: marker.label, onPress: () => setSelectedId(marker.id) };
            return (
              <MapMarker point={toPoint(marker)} zIndex={isSelected ? 1 : 0} {...meaning}>
                <View style={[styles.marker, isSelected && styles.selectedMarker]}>
                  <Icon
                    token={getIcon(marker)}
                    size="content-xs"
                    color={isSelected ? 'element/background/surface' : 'element/foreground/content/on-surface'}
                  />
                  {marker.type === 'flight' && <Label.Sm>{marker.id.slice(0, 3)}</Label.Sm>}
                </View>
              </MapMarker>
            );
          }}
        />
      </MapView>
      {selected && (
        <MarkerDetails press={selected.id} style={styles.details}>
          <PressTarget role="button" onPress={() => onOpen(selected)} style={styles.card} pressedStyle={styles.pressed}>
            {selected.card?.imageUrl && (
              <CoreImage source={{ uri: selected.card.imageUrl }} style={styles.picture} alt="" />
            )}
            <View style={styles.text}>
              <Strong.Xxs numberOfLines={2}>{selected.label}</Strong.Xxs>
              {selected.card && <Secondary.Xs>{selected.card.subLabel}</Secondary.Xs>}
              <Secondary.Xs tabular>
                {[selected.card?.roomName, selected.card?.pricePerNight].filter(Boolean).join(' • ')}
              </Secondary.Xs>
            </View>
            <Icon token="caret-right-regular" size="content-xs-h" />
          </PressTarget>
        </MarkerDetails>
      )}
    </View>
  );
}

const themedStyles = createThemedStyleSheet({
  fill: { flex: 1 },
  empty: { padding: 20 },
  marker: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minWidth: 36,
    minHeight: 36,
    paddingHorizontal: 8,
    borderRadius: 18,
    backgroundColor: 'theme:element/background/surface',
    boxShadow: '0px 2px 6px rgba(0, 0, 0, 0.25)',
  },
  selectedMarker: { backgroundColor: 'theme:element/foreground/content/on-surface' },
  details: { position: 'absolute', left: 20, right: 20, bottom: 84 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 16,
    backgroundColor: 'theme:element/background/surface',
    boxShadow: '0px 4px 16px rgba(0, 0, 0, 0.2)',
  },
  pressed: { opacity: 0.85 },
  picture: { width: 64, height: 64, borderRadius: 10 },
  text: { flex: 1, gap: 2 },
});
