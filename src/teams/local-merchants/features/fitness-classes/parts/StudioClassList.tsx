import { MiniCardSkeleton } from '@app/shared/offers/listing-skeletons';
import { MiniCard } from '@app/shared/offers/MiniCard';
import { buildFitnessLocationMetadata } from '@app/shared/offers/result-pieces';
import { getPlxDistance } from '@core/features/placements/merchant';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { LoadingState } from '@kit/screen/loading';
import { Box } from '@kit/styles/Box';
import { PlaceholderCard } from '../../../parts/PlaceholderCard';

const KM_PER_MILE = 1.609344;

export interface StudioClass {
  zelkClassId: string;
  title?: string;
  /** When it starts, in place of where it is. */
  startLabel?: string;
  /** "Book" when absent. */
  ctaLabel?: string;
  locationName?: string;
  locationImageUrl?: string;
  instructor?: { name?: string; imageUrl?: string };
  distanceInKm?: number;
}

interface Props<Class> {
  isAuthenticated: boolean;
  isLoading: boolean;
  isError: boolean;
  onRetry: () => void;
  classes: readonly Class[];
  fallbackUrls?: readonly string[];
  logoUrl?: string;
  neighborhood?: string;
  onBook: (fitnessClass: Class) => void;
  onOpen?: (fitnessClass: Class) => void;
}

export function StudioClassList<Class extends StudioClass>({
  classes,
  neighborhood,
  onBook,
  onOpen,
  ...list
}: Props<Class>) {
  if (!list.isAuthenticated) {
    return (
      <PlaceholderCard title="Sign in to book classes" text="Sign in to view available classes at this studio.">
        <Button content="Sign in" size="small" color="secondary" treatment="outline" onPress={askToSignIn} />
      </PlaceholderCard>
    );
  }
  if (list.isLoading) {
    return (
      <LoadingState>
        <MiniCardSkeleton />
        <MiniCardSkeleton />
      </LoadingState>
    );
  }
  // Classes that are there stay when reading them again fails.
  if (list.isError && classes.length === 0) {
    return (
      <PlaceholderCard title="Classes could not load" text="Try again to see bookable classes at this studio.">
        <RetryButton size="small" color="secondary" treatment="outline" onRetry={list.onRetry} />
      </PlaceholderCard>
    );
  }
  if (classes.length === 0)
    return <PlaceholderCard title="No classes available" text="Check back soon for upcoming classes." />;
  return (
    <Box gap="between-md">
      {classes.map((item) => {
        const { instructor, distanceInKm } = item;
        const distance =
          distanceInKm == null ? undefined : getPlxDistance({ value: distanceInKm / KM_PER_MILE, unit: 'mile' });
        return (
          <MiniCard
            key={item.zelkClassId}
            variant="cta"
            eyebrow={item.startLabel ?? item.locationName}
            headline={item.title ?? 'Fitness class'}
            imageUrl={instructor?.imageUrl ?? item.locationImageUrl}
            fallbackUrls={list.fallbackUrls}
            logoUrl={list.logoUrl}
            metadata={buildFitnessLocationMetadata({ neighborhood, distance, instructor: instructor?.name })}
            onPress={onOpen && (() => onOpen(item))}
            ctaLabel={item.ctaLabel ?? 'Book'}
            onCtaPress={() => onBook(item)}
          />
        );
      })}
    </Box>
  );
}
