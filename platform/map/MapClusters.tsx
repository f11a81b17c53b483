import { Fragment, type ReactNode, useMemo } from 'react';
import Supercluster from 'supercluster';
import { isValidPoint } from './camera';
import { useMapViewport, useMoveTo } from './context';
import { MapMarker } from './index';
import type { MapPoint, MapRegion } from './types';

interface Props<Item> {
  /** Keep the array's identity between renders: a new one is indexed again. */
  items: readonly Item[];
  /** Returns the item's `MapMarker`. */
  renderItem: (item: Item) => ReactNode;
  /** Returns the look of a cluster. The kit places it, and a press zooms in on its items until it splits. */
  renderCluster: (count: number) => ReactNode;
  /** Default: "12 places". */
  getClusterLabel?: (count: number) => string;
  /** Items closer together than this many points are clustered. Default: 60. */
  radius?: number;
  /** Beyond this zoom every item shows by itself. Default: 17. */
  maxZoom?: number;
  /** This item never joins a cluster, such as the selected one. */
  separateId?: string;
}

/** Markers are kept this share of the region beyond each edge, so that a short pan finds them there. */
const OVERSCAN = 0.3;

function boundsOf({ latitude, longitude, latitudeDelta, longitudeDelta }: MapRegion): [number, number, number, number] {
  const [down, across] = [latitudeDelta * (0.5 + OVERSCAN), longitudeDelta * (0.5 + OVERSCAN)];
  return [longitude - across, latitude - down, longitude + across, latitude + down];
}

const countPlaces = (count: number) => `${count} places`;

/** Any number of markers at the cost of a screenful: renders those in view, and merges those that would crowd. */
export function MapClusters<Item extends MapPoint & { id: string }>({
  items,
  renderItem,
  renderCluster,
  getClusterLabel = countPlaces,
  radius = 60,
  maxZoom = 17,
  separateId,
}: Props<Item>) {
  const { region, zoom } = useMapViewport();
  const moveTo = useMoveTo();

  // Indexing is too slow to leave to the compiler's discretion.
  const index = useMemo(() => {
    const clustered = items.filter((item) => isValidPoint(item) && item.id !== separateId);
    const features = clustered.map((item) => ({
      type: 'Feature' as const,
      geometry: { type: 'Point' as const, coordinates: [item.longitude, item.latitude] },
      properties: { item },
    }));
    return new Supercluster<{ item: Item }>({ radius, maxZoom, extent: 256 }).load(features);
  }, [items, radius, maxZoom, separateId]);

  // A phone reports a whole zoom as slightly less at times.
  const level = Math.floor(zoom + 0.05);

  const markers = index.getClusters(boundsOf(region), level).map(({ geometry, properties }) => {
    if (!('cluster_id' in properties))
      return <Fragment key={properties.item.id}>{renderItem(properties.item)}</Fragment>;

    const { cluster_id: id, point_count: count } = properties;
    const [longitude = 0, latitude = 0] = geometry.coordinates;
    // Where it only just splits, one marker could still lie over another.
    const expand = () => {
      const points = index.getLeaves(id, count).map((leaf) => leaf.properties.item);
      moveTo({ points, minZoom: index.getClusterExpansionZoom(id), maxZoom: maxZoom + 1 });
    };
    return (
      <MapMarker key={`cluster-${id}`} point={{ latitude, longitude }} label={getClusterLabel(count)} onPress={expand}>
        {renderCluster(count)}
      </MapMarker>
    );
  });
  // In the same list and with the same key, so that its marker keeps the focus when it leaves or joins the others.
  const separate = items.find((item) => item.id === separateId && isValidPoint(item));
  return separate ? [...markers, <Fragment key={separate.id}>{renderItem(separate)}</Fragment>] : markers;
}
