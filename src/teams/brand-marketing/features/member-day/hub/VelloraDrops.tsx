import { Progressive } from '@app/shared/offers/Progressive';
import { PlxPlacementRenderer } from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { StyleSheet, View } from 'react-native';

/** The member day's placements. There are none for guests, and none while they can't be loaded. */
export function useDrops() {
  const { data, isLoading } = usePLXScreenPlacements(TabIds.VELLORA_REWARDS);
  const placements = data?.placements ?? [];
  return { placements, hasDrops: isLoading || placements.length > 0 };
}

export function VelloraDrops() {
  const { placements } = useDrops();
  if (placements.length === 0) return null;
  return (
    <View style={styles.list}>
      <Progressive initialCount={2}>
        {placements.map((item) => (
          <PlxPlacementRenderer key={item.id} item={item} source="plx" showFilterBar />
        ))}
      </Progressive>
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 50 } });
