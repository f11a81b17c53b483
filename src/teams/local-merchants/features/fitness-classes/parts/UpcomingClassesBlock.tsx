import { useBookedClasses } from '@core/features/fitness/partner-classes';
import { useFitnessPartners } from '@core/features/fitness/use-fitness-partner';
import { Rows } from '@kit/screen/rows';
import { FitnessClassCard } from './FitnessClassCard';

/** The member's booked classes; nothing without any. */
export function UpcomingClassesBlock({ maxClassCount = 0 }: { maxClassCount?: number }) {
  const booked = useBookedClasses();
  const { findPartner } = useFitnessPartners();
  const shown = maxClassCount > 0 ? booked.slice(0, maxClassCount) : booked;
  if (shown.length === 0) return null;
  return (
    <Rows>
      {shown.map((item) => (
        <FitnessClassCard
          key={item.id}
          brand={item.brand}
          classData={item}
          instructorFallbackImageUrl={findPartner(item.brand)?.instructorFallbackImage}
        />
      ))}
    </Rows>
  );
}
