import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import type { FitnessLocation } from '@core/features/fitness/types';
import { EQUINOX_FALLBACK_IMAGE_URL } from '@core/features/gym/constants';
import { ClickEventName, ComponentName } from '@core/features/gym/events';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ChipFilter } from '@kit/controls/chips/ChipFilter';
import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { SearchCount } from '@kit/screen/SearchCount';
import { useEffect, useEffectEvent, useState } from 'react';
import { toSelectedLocation, useEffectiveCoordinates, useNearestLocations } from '../../gym/clubs';
import { EquinoxLocationCard } from '../../gym/parts/EquinoxLocationCard';
import { MoreClubs, NoClubs } from '../../gym/sheets/EditFacilitySheet';
import { gymEvents } from '../../gym-sign-up/checkout/gym-events';
import { useSpaFlow } from '../flow';
import { StepPage } from '../parts/StepPage';
import { useTreatmentLookUp } from '../use-book-treatment';

const events = gymEvents(ComponentName.SelectLocationStep);

export function SelectLocationStep() {
  const { setSelectedLocation, goToNextStep } = useSpaFlow();
  const lookUp = useTreatmentLookUp();
  const { isLinked, isMemberDetailsSettled } = useEquinoxSignUpState();
  // Each club is taller for a linked member. The next one would move to where this one was pressed.
  const isMemberAwaited = useBriefWait(!isMemberDetailsSettled);
  const { isLocating } = useEffectiveLocation();
  // After a link or a reload, no other screen has found the member. Until then, the list is around New York.
  const isWaiting = isLocating || isMemberAwaited;
  const [mode, setMode] = useState<'home' | 'nearby'>();
  const { effectiveCoords, globalMode, canUseHome } = useEffectiveCoordinates(mode);
  const { facilitiesWithAmenities, isLoadingLocations, ...paging } = useNearestLocations(effectiveCoords);
  const { hasMoreLocations, isPaginating } = paging;
  const clubs = isWaiting ? [] : facilitiesWithAmenities.filter(({ facility }) => facility.customFields?.spaLocationId);

  // None of the clubs so far has a spa, so the next ones are listed without asking.
  const needsMore = clubs.length === 0 && hasMoreLocations && !isPaginating && !isWaiting;
  const loadMore = useEffectEvent(paging.loadMore);
  useEffect(() => {
    if (needsMore) loadMore();
  }, [needsMore]);

  function select(club: FitnessLocation) {
    const location = toSelectedLocation(club);
    if (!location) return;
    const { id: locationId, name: locationName, region } = location;
    events.click(ClickEventName.LocationSelected, { locationId, locationName, region });
    setSelectedLocation(location);
    goToNextStep();
  }

  return (
    <StepPage heading="Choose a spa" description="Treatments at Equinox clubs, open to every Zelk member.">
      <OpenAttemptNotice
        submission={lookUp}
        noun="booking"
        advice="We’re checking with the spa. Wait a moment before you book again."
      />
      {canUseHome && (
        <ChipGroup>
          <ChipFilter
            content="Near home"
            isSelected={(mode ?? globalMode) === 'home'}
            onPress={() => setMode('home')}
          />
          <ChipFilter
            content="Near me"
            isSelected={(mode ?? globalMode) === 'nearby'}
            onPress={() => setMode('nearby')}
          />
        </ChipGroup>
      )}
      <SearchCount
        search={mode ?? globalMode}
        count={isLoadingLocations ? undefined : clubs.length || undefined}
        hasMore={hasMoreLocations}
      />
      {clubs.length === 0 && (
        <NoClubs isLoading={isWaiting || isLoadingLocations || isPaginating || hasMoreLocations} query={paging} />
      )}
      {clubs.map(({ facility, amenities }) => (
        <EquinoxLocationCard
          key={facility.zelkLocationId}
          imageUrl={facility.customFields?.spaImageUrl || facility.imageUrl || EQUINOX_FALLBACK_IMAGE_URL}
          title={facility.name ?? ''}
          location={facility.region ?? ''}
          amenities={amenities}
          showAmenities={isLinked}
          onSelect={() => select(facility)}
        />
      ))}
      {clubs.length > 0 && <MoreClubs {...paging} count={clubs.length} />}
    </StepPage>
  );
}
