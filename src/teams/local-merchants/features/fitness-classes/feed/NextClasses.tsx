import { OfferImage } from '@app/shared/offers/card-content';
import { toFitnessClassItem } from '@core/features/fitness/class-records';
import { useFitnessClassStates } from '@core/features/fitness/class-state';
import { formatClassDay } from '@core/features/fitness/class-times';
import { useFitnessNavigation } from '@core/features/fitness/navigation';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { formatKMsToMiles } from '@core/services/utilities/distance';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useCardWidth } from '@kit/layout/use-card-width';
import { LoadingState } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useClassSearch } from '../use-class-search';

const CLASSES_SHOWN = 8;
const CLASSES_SEARCHED = 30;
const TILE_SIZE = 148;

function ClassTile({ item, now }: { item: FitnessClassRecord; now: number }) {
  const { goToFitnessClass } = useFitnessNavigation();
  const { title, zelkClassId, locationName, distanceInKm, locationImageUrl } = item;
  const width = useCardWidth(TILE_SIZE);
  return (
    <PressTarget onPress={() => goToFitnessClass({ zelkClassId })} style={[styles.tile, { width }]}>
      <Box gap="between-sm">
        <OfferImage url={locationImageUrl} width={width} style={styles.picture} />
        <View>
          <Label.Sm color="visual/accent/accent-primary">{formatClassDay(item, now)}</Label.Sm>
          <Strong.Xxs numberOfLines={1}>{title}</Strong.Xxs>
          <Secondary.Xs numberOfLines={1}>
            {[locationName, distanceInKm && formatKMsToMiles(distanceInKm)].filter(Boolean).join(' · ')}
          </Secondary.Xs>
        </View>
      </Box>
    </PressTarget>
  );
}

const TilesLoading = () => (
  <LoadingState label="Loading classes">
    <Box flexDirection="row" gap="between-md" style={styles.clipped}>
      <Skeleton width={TILE_SIZE} height={204} borderRadius={16} />
      <Skeleton width={TILE_SIZE} height={204} borderRadius={16} />
    </Box>
  </LoadingState>
);

/** The next classes near the member that still have spots. */
export function NextClasses() {
  const { navigateTo } = useZelkNavigation();
  const { getState } = useFitnessClassStates();
  const { query } = useClassSearch({ classesLimit: CLASSES_SEARCHED, includesNextDay: true });
  const now = useTimestamp({ every: MINUTE_MS });
  const open = query.currentData?.filter((item) => getState(toFitnessClassItem(item)).endsWith('SEAT_BOOKABLE'));
  const browse = () => navigateTo('FitnessFlow');
  return (
    <Box gap="between-md" testID="next-classes">
      <SectionHeading title="Next classes near you" onSeeAll={browse} />
      <QueryView
        query={{ ...query, currentData: open }}
        errorTitle="We couldn’t load classes near you"
        loading={<TilesLoading />}
        empty={<Button content="Browse the next two weeks" color="secondary" behavior="fill" onPress={browse} />}
      >
        {(classes) => (
          <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.tiles}>
            {classes.slice(0, CLASSES_SHOWN).map((item) => (
              <ClassTile key={item.zelkClassId} item={item} now={now} />
            ))}
          </HorizontalScroller>
        )}
      </QueryView>
    </Box>
  );
}

const SIDE_MARGIN = 20;

const styles = StyleSheet.create({
  bleed: { marginHorizontal: -SIDE_MARGIN },
  tiles: { gap: 12, paddingHorizontal: SIDE_MARGIN },
  tile: { borderRadius: 16 },
  picture: { width: '100%', height: TILE_SIZE, borderRadius: 16, overflow: 'hidden' },
  clipped: { overflow: 'hidden' },
});
