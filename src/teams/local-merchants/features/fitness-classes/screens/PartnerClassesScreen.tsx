import { normalizeBrandName } from '@core/features/fitness/brands';
import {
  type SelectedStudio,
  useFitnessPartnerClasses,
  useFitnessPartnerLocationsV2,
} from '@core/features/fitness/partner-classes';
import { useFitnessPartner } from '@core/features/fitness/use-fitness-partner';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useRefetchOnAnyReturn } from '@core/services/navigation/use-refetch-on-return';
import { PageFrame } from '@kit/screen/Page';
import { SearchCount } from '@kit/screen/SearchCount';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useLayoutEffect, useState } from 'react';
import { useMemberDay } from '../../../parts/use-member-day';
import { DatePicker } from '../parts/DatePicker';
import { FitnessPartnerClassList } from '../parts/FitnessPartnerClassList';
import { FitnessLocationWrapper } from '../parts/location-pickers';
import { useClassDay } from '../use-class-day';

const DAYS_OFFERED = 14;

/** One brand's classes, by studio and day, or its free classes of the next member day. */
export default function PartnerClassesScreen({ route }: ScreenProps<'FitnessPartner'>) {
  const { brand } = route.params;
  const { fitnessPartner } = useFitnessPartner(brand);
  const memberDay = useMemberDay();
  const [isOnlyMemberDay, setOnlyMemberDay] = useState(Boolean(route.params.isForVellora));
  const isForVellora = isOnlyMemberDay && memberDay !== undefined;
  const { day, chosenDay, setDay, skipToday } = useClassDay();
  const [chosen, setChosen] = useState<SelectedStudio>({});

  const places = useFitnessPartnerLocationsV2({ brand, regionId: chosen.selectedRegionId });
  const { regionOptions, locationOptions, shownRegionId } = places;
  const location = {
    selectedRegionId: shownRegionId,
    selectedStudioId: chosen.selectedStudioId ?? locationOptions[0]?.id,
  };
  const search = useFitnessPartnerClasses({ location, date: isForVellora ? memberDay.date : day, isForVellora });
  // Another studio's page, opened over this one, leaves its own search in the store.
  useRefetchOnAnyReturn(search.refetch);
  const hasNoClasses = search.classes.length === 0 && !search.loading && !search.error;
  useLayoutEffect(() => {
    if (hasNoClasses && !isForVellora) skipToday();
  });
  const hasNoStudios = places.isLoaded && locationOptions.length === 0;
  const hasNoPlaces = hasNoStudios && places.error;
  const knownName = normalizeBrandName(brand);
  // A brand's key is no name.
  const name = fitnessPartner?.name ?? (knownName === brand ? '' : knownName);
  const title = name ? `${name} classes` : 'Classes';

  return (
    <ThemeProvider colorOptions={{ context: isForVellora ? 'vellora' : 'fitness' }}>
      <PageFrame title={isForVellora ? `Free ${title}` : title}>
        {/* From a region without studios, the way back is another region. */}
        {(!hasNoStudios || regionOptions.length > 1) && (
          <Box gap="between-md" pb="padding-xl">
            <FitnessLocationWrapper
              regions={regionOptions}
              studios={locationOptions}
              brandName={name}
              selected={location}
              onSelect={setChosen}
            />
            {isForVellora ? (
              <Box px="padding-4xl">
                <Secondary.Md>{memberDay.text}</Secondary.Md>
              </Box>
            ) : (
              <DatePicker selectedDate={day} onSelect={setDay} daysToRender={DAYS_OFFERED} />
            )}
            <SearchCount
              search={JSON.stringify([chosen, chosenDay])}
              count={search.loading || search.error ? undefined : search.classes.length}
            />
          </Box>
        )}
        <FitnessPartnerClassList
          classes={search.classes}
          isLoading={search.loading && !hasNoStudios}
          hasFailed={hasNoPlaces || search.error !== undefined}
          error={search.error}
          onRetry={hasNoStudios ? places.refetch : search.refetch}
          partner={fitnessPartner}
          isForVellora={isForVellora}
          onViewAll={() => setOnlyMemberDay(false)}
        />
      </PageFrame>
    </ThemeProvider>
  );
}
