import { normalizeLpId } from '@core/features/fitness/brands';
import { useClosestFitnessClasses, useNearbyFitnessPartnerClasses } from '@core/features/fitness/partner-classes';
import { getBrandsAndLocations } from '@core/features/fitness/partner-store';
import { getTimeIntervalForDate } from '@core/features/fitness/search-window';
import { useAppDispatch } from '@core/features/store/hooks';
import { RowGroup } from '@kit/screen/rows';
import { useEffect } from 'react';
import { FitnessClassCard } from './FitnessClassCard';

const CLASSES_SHOWN = 3;

interface Props {
  brand: string;
  /** "YYYY-MM-DD" */
  date: string;
  instructorFallbackImageUrl?: string;
}

/** For a studio without classes on a day: what the brand's other studios nearby have. Nothing without any. */
export function NearbyClasses({ brand, date, instructorFallbackImageUrl }: Props) {
  const dispatch = useAppDispatch();
  useEffect(() => void dispatch(getBrandsAndLocations(getTimeIntervalForDate(date))), [dispatch, date]);
  const { loading, error } = useNearbyFitnessPartnerClasses({ brand });
  const { classes } = useClosestFitnessClasses({ brand: normalizeLpId(brand), numStudios: CLASSES_SHOWN });
  if (loading || error || classes.length === 0) return null;
  return (
    <RowGroup title="At other studios nearby">
      {classes.map((item) => (
        <FitnessClassCard
          key={item.id}
          classData={item}
          brand={item.brand}
          instructorFallbackImageUrl={instructorFallbackImageUrl}
        />
      ))}
    </RowGroup>
  );
}
