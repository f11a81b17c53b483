import type { FitnessLocation } from '@core/features/fitness/types';
import { EQUINOX_FALLBACK_IMAGE_URL } from '@core/features/gym/constants';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ChipFilter } from '@kit/controls/chips/ChipFilter';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { LoadingState } from '@kit/screen/loading';
import { SearchCount } from '@kit/screen/SearchCount';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ZelkSheetFlatList } from '@kit/sheets/ZelkSheetFlatList';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ClubWithAmenities, toSelectedLocation, useEffectiveCoordinates, useNearestLocations } from '../clubs';
import { useEquinoxSignUpData } from '../flow/sign-up-data';
import { EquinoxLocationCard, EquinoxLocationCardSkeleton } from '../parts/EquinoxLocationCard';
import { SheetCloseButton } from '../parts/SheetCloseButton';
import type { GymSheetProps } from './GymSheets';

interface NoClubsProps {
  isLoading: boolean;
  query: Pick<ReturnType<typeof useNearestLocations>, 'isError' | 'error' | 'refetch'>;
}

/** What a list of clubs shows while it has none. */
export function NoClubs({ isLoading, query: { isError, error, refetch } }: NoClubsProps) {
  if (isError) return <ErrorState title="We couldn’t load the locations" onRetry={refetch} error={error} />;
  if (isLoading) {
    return (
      <LoadingState label="Loading clubs">
        <EquinoxLocationCardSkeleton />
        <EquinoxLocationCardSkeleton />
        <EquinoxLocationCardSkeleton />
      </LoadingState>
    );
  }
  return (
    <Box alignItems="center" gap="between-2xs" p="padding-5xl">
      <Body.Md>No locations available right now.</Body.Md>
      <Secondary.Sm>Try again in a moment.</Secondary.Sm>
    </Box>
  );
}

interface MoreClubsProps extends Pick<ReturnType<typeof useNearestLocations>, 'isError' | 'refetch'> {
  /** How many are listed. */
  count: number;
  isPaginating: boolean;
  hasMoreLocations: boolean;
  loadMore: () => void;
}

export function MoreClubs({ count, isPaginating, hasMoreLocations, loadMore, isError, refetch }: MoreClubsProps) {
  const [firstCount] = useState(count);
  return (
    <>
      {/* “Show more” makes way for the others. */}
      <SpokenMessage text={count > firstCount ? `Showing ${count} clubs` : undefined} />
      {(isPaginating || hasMoreLocations || isError) && (
        <View style={styles.more}>
          {isPaginating && <LoaderTripleDot size="small" />}
          {!isPaginating && isError && <RetryButton size="small" color="secondary" onRetry={refetch} />}
          {!isPaginating && !isError && <Button content="Show more" treatment="ghost" onPress={loadMore} />}
        </View>
      )}
    </>
  );
}

const Gap = () => <View style={styles.gap} />;

/** Changes the club of the sign-up. */
export function EditFacilitySheet({ onClosed }: GymSheetProps) {
  const sheet = useRef<SheetHandle>(null);
  const { stepData, setSelectedLocation } = useEquinoxSignUpData();
  const [mode, setMode] = useState<'home' | 'nearby'>();
  const { effectiveCoords, globalMode, canUseHome } = useEffectiveCoordinates(mode);
  const { facilitiesWithAmenities, isLoadingLocations, ...paging } = useNearestLocations(effectiveCoords);

  function select(club: FitnessLocation) {
    const location = toSelectedLocation(club);
    if (!location) return;
    setSelectedLocation(location);
    sheet.current?.close();
  }

  function modeChip(value: 'home' | 'nearby', label: string) {
    return <ChipFilter content={label} isSelected={(mode ?? globalMode) === value} onPress={() => setMode(value)} />;
  }

  return (
    <ZelkSheetFlatList<ClubWithAmenities>
      ref={sheet}
      index={0}
      snapPoints={['92%']}
      accessibilityLabel="Choose a club"
      onClosed={onClosed}
      data={facilitiesWithAmenities}
      keyExtractor={({ facility }) => facility.zelkLocationId}
      contentContainerStyle={styles.list}
      ListHeaderComponent={
        <Box gap="between-md" mb="between-lg">
          <SheetCloseButton onPress={() => sheet.current?.close()} />
          <Heading.Md>Choose a club</Heading.Md>
          {canUseHome && (
            <View style={styles.chips}>
              {modeChip('home', 'Near home')}
              {modeChip('nearby', 'Near me')}
            </View>
          )}
          <SearchCount
            search={mode ?? globalMode}
            count={isLoadingLocations || paging.isError ? undefined : facilitiesWithAmenities.length}
            hasMore={paging.hasMoreLocations}
          />
        </Box>
      }
      ListEmptyComponent={<NoClubs isLoading={isLoadingLocations} query={paging} />}
      ListFooterComponent={
        facilitiesWithAmenities.length > 0 ? (
          <MoreClubs {...paging} count={facilitiesWithAmenities.length} />
        ) : undefined
      }
      renderItem={({ item: { facility, amenities }, index }) => (
        <>
          {index > 0 && <Gap />}
          <EquinoxLocationCard
            imageUrl={facility.imageUrl || EQUINOX_FALLBACK_IMAGE_URL}
            title={facility.name ?? ''}
            location={facility.region ?? ''}
            amenities={amenities}
            isSelected={facility.brandLocationId === stepData.selectedLocation?.id}
            onSelect={() => select(facility)}
          />
        </>
      )}
    />
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 20 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  gap: { height: 24 },
  more: { alignItems: 'center', paddingTop: 20 },
});
