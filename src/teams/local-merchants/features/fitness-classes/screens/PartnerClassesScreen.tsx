import { normalizeBrandName } from '@core/features/fitness/brands';
import { useFitnessVelloraBookabilityTime } from '@core/features/fitness/class-state';
import {
  type SelectedStudio,
  useFitnessPartnerClasses,
  useFitnessPartnerLocationsV2,
} from '@core/features/fitness/partner-classes';
import { useFitnessPartner } from '@core/features/fitness/use-fitness-partner';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { type CalendarDate, formatCalendarDate } from '@core/services/time/calendar-date';
import { EASTERN_TIMEZONE, parseInTimezone, toInstant } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { PageFrame } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useLayoutEffect, useState } from 'react';
import { DatePicker } from '../parts/DatePicker';
import { FitnessPartnerClassList } from '../parts/FitnessPartnerClassList';
import { FitnessLocationWrapper } from '../parts/location-pickers';
import { useClassDay } from '../use-class-day';

const DAYS_OFFERED = 14;

/** The next member day, or the one that is running. */
function useMemberDay() {
  const { bookabilityStartTime: opens } = useFitnessVelloraBookabilityTime();
  const now = useTimestamp({ every: MINUTE_MS });
  if (!opens) return undefined;
  const date = parseInTimezone(opens, EASTERN_TIMEZONE).format('YYYY-MM-DD') as CalendarDate;
  const when =
    toInstant(opens) <= now
      ? 'today.'
      : `on ${formatCalendarDate(date, 'dddd, MMMM D')}. Booking opens at midnight ET.`;
  return { date, text: `Every member gets one free spot ${when}` };
}

/** One brand's classes, by studio and day, or its free classes of the next member day. */
export default function PartnerClassesScreen({ route }: ScreenProps<'FitnessPartner'>) {
  const { brand } = route.params;
  const { fitnessPartner } = useFitnessPartner(brand);
  const memberDay = useMemberDay();
  const [isOnlyMemberDay, setOnlyMemberDay] = useState(Boolean(route.params.isForVellora));
  const isForVellora = isOnlyMemberDay && memberDay !== undefined;
  const { day, setDay, skipToday } = useClassDay();
  const [chosen, setChosen] = useState<SelectedStudio>({});

  const places = useFitnessPartnerLocationsV2({ brand, regionId: chosen.selectedRegionId });
  const { regionOptions, locationOptions, shownRegionId } = places;
  const location = {
    selectedRegionId: shownRegionId,
    selectedStudioId: chosen.selectedStudioId ?? locationOptions[0]?.id,
  };
  const search = useFitnessPartnerClasses({ location, date: isForVellora ? memberDay.date : day, isForVellora });
  // Another studio's page, opened over this one, leaves its own search in the store.
  useRefetchOnReturn(search.refetch);
  const hasNoClasses = search.classes.length === 0 && !search.loading && !search.error;
  useLayoutEffect(() => {
    if (hasNoClasses && !isForVellora) skipToday();
  });
  const hasNoStudios = places.isLoaded && locationOptions.length === 0;
  const hasNoPlaces = hasNoStudios && places.error;
  const name = fitnessPartner?.name ?? normalizeBrandName(brand);

  return (
    <ThemeProvider colorOptions={{ context: isForVellora ? 'vellora' : 'fitness' }}>
      <PageFrame title={isForVellora ? `Free ${name} classes` : `${name} classes`}>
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
