import { normalizeBrandName } from '@core/features/fitness/brands';
import {
  type SelectedStudio,
  useFitnessPartnerClasses,
  useFitnessPartnerLocationsV2,
} from '@core/features/fitness/partner-classes';
import { useFitnessPartner } from '@core/features/fitness/use-fitness-partner';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { type CalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { ModalSelect } from '@kit/controls/older/ModalSelect';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DatePicker } from '../parts/DatePicker';
import { EnableLocationCard } from '../parts/EnableLocationCard';
import { FitnessClassCard } from '../parts/FitnessClassCard';
import { FitnessClassSectionCardListSkeleton } from '../parts/skeletons';

const DAYS_OFFERED = 14;

interface Choice {
  id: string;
  name: string;
}

interface PickersProps {
  regions: readonly Choice[];
  studios: readonly Choice[];
  selected: SelectedStudio;
  onSelect: (selected: SelectedStudio) => void;
}

const toOptions = (choices: readonly Choice[]) => choices.map(({ id, name }) => ({ id, label: name }));

/** The region and the studio, side by side. */
const FitnessLocationWrapper = ({ regions, studios, selected, onSelect }: PickersProps) => (
  <View style={styles.pickers}>
    <View style={styles.picker}>
      <ModalSelect
        accessibilityLabel="Area"
        options={toOptions(regions)}
        value={selected.selectedRegionId}
        onChange={(id) => onSelect({ selectedRegionId: String(id) })}
      />
    </View>
    <View style={styles.picker}>
      <ModalSelect
        accessibilityLabel="Studio"
        options={toOptions(studios)}
        value={selected.selectedStudioId}
        onChange={(id) => onSelect({ ...selected, selectedStudioId: String(id) })}
      />
    </View>
  </View>
);

/** One brand's classes, by studio and day. */
export default function PartnerClassesScreen({ route }: ScreenProps<'FitnessPartner'>) {
  const { brand } = route.params;
  const { fitnessPartner } = useFitnessPartner(brand);
  const [day, setDay] = useState<CalendarDate>(() => toCalendarDate(new Date()));
  const [chosen, setChosen] = useState<SelectedStudio>({});

  const { regionOptions, locationOptions, nearestRegion, error } = useFitnessPartnerLocationsV2({
    brand,
    regionId: chosen.selectedRegionId,
  });
  const location = {
    selectedRegionId: chosen.selectedRegionId ?? nearestRegion?.regionId,
    selectedStudioId: chosen.selectedStudioId ?? locationOptions[0]?.id,
  };
  const { classes, loading, refetch } = useFitnessPartnerClasses({ location, date: day });
  const name = fitnessPartner?.name ?? normalizeBrandName(brand);

  function renderEmpty() {
    if (error && locationOptions.length === 0) {
      return <ErrorState title={`We couldn’t load ${name} classes`} onRetry={refetch} />;
    }
    if (loading) return <FitnessClassSectionCardListSkeleton />;
    return <EmptyState icon="calendar-regular" title="There are no available classes for the selected location." />;
  }

  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <PageFrame title={`${name} classes`}>
        <Box gap="between-md" pb="padding-xl">
          <FitnessLocationWrapper
            regions={regionOptions}
            studios={locationOptions}
            selected={location}
            onSelect={setChosen}
          />
          <DatePicker selectedDate={day} onSelect={setDay} daysToRender={DAYS_OFFERED} />
        </Box>
        <PageList
          data={classes}
          keyExtractor={({ id }) => String(id)}
          renderItem={({ item }) => (
            <FitnessClassCard
              classData={item}
              brand={item.brand}
              instructorFallbackImageUrl={fitnessPartner?.instructorFallbackImage}
            />
          )}
          onRefresh={refetch}
          ListHeaderComponent={<EnableLocationCard />}
          ListEmptyComponent={renderEmpty()}
        />
      </PageFrame>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  pickers: { flexDirection: 'row', gap: 8, paddingHorizontal: 20 },
  picker: { flex: 1, minWidth: 0 },
});
