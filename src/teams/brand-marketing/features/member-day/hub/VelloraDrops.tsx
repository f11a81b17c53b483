/*
 * Reads the placements of one screen, draws a renderer for each, and keeps track of what the
 * renderers report back. The caller runs useDrops and hands placements and onPlacementChange to
 * VelloraDrops; each report then updates the hook's state, from which the caller reads hasDrops
 * and areOffersLoading.
 */
import { Progressive } from '@app/shared/offers/Progressive';
import {
  PlxPlacementRenderer,
  type PlxPlacementState,
} from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** The member day's placements. There are none for guests, and none while they can't be loaded. */
export function useDrops() {
  const { data, isLoading } = usePLXScreenPlacements(TabIds.VELLORA_REWARDS);
  const placements = data?.placements ?? [];
  /** Those that draw nothing, because the service ranks no offers for the member or this app can't draw them. */
  const [emptyIds, setEmptyIds] = useState<string[]>([]);
  // Turns true with the first placement that finishes, and never back, so one slow placement can't
  // keep areOffersLoading on.
  const [haveOffersLoaded, setHaveOffersLoaded] = useState(false);
  return {
    isLoading,
    areOffersLoading: isLoading || (placements.length > 0 && !haveOffersLoaded),
    placements,
    hasDrops: isLoading || placements.some(({ id }) => !emptyIds.includes(id)),
    onPlacementChange(id: string, state: PlxPlacementState) {
      if (!state.isLoading) setHaveOffersLoaded(true);
      const isEmpty = !state.isLoading && state.offerCount === 0 && !state.isError;
      // Removes the id before it may add it again, so repeated reports leave no duplicate and a
      // placement that gets offers later leaves the list.
      setEmptyIds((ids) => [...ids.filter((other) => other !== id), ...(isEmpty ? [id] : [])]);
    },
  };
}

type Props = Pick<ReturnType<typeof useDrops>, 'placements' | 'onPlacementChange'>;

export function VelloraDrops({ placements, onPlacementChange }: Props) {
  if (placements.length === 0) return null;
  return (
    <View style={styles.list}>
      <Progressive initialCount={2}>
        {placements.map((item) => (
          <PlxPlacementRenderer
            key={item.id}
            item={item}
            source="plx"
            showFilterBar
            onPLXStateChange={onPlacementChange}
          />
        ))}
      </Progressive>
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 50 } });
