import { PlxPlacementRenderer } from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { StyleSheet, View } from 'react-native';

/** The member day's placements. Empty for guests, and when they can't be loaded. */
export function VelloraDrops() {
  const { data } = usePLXScreenPlacements(TabIds.VELLORA_REWARDS);
  if (!data?.placements.length) return null;
  return (
    <View style={styles.list}>
      {data.placements.map((item) => (
        <PlxPlacementRenderer key={item.id} item={item} source="plx" showFilterBar />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 50 } });
