import { useAuth } from '@core/features/auth/selectors';
import type { CategorySectionProps } from '@core/features/categories/section-props';
import { useAuthAwareListExperiencesQuery } from '@core/features/experiences/requests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LoadingState } from '@kit/screen/loading';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useTextScale } from '@kit/typography/text-scale';
import { StyleSheet } from 'react-native';
import { sortByDistance } from '../rules';
import { useTierType } from '../use-booking-check';
import { ExperienceCard } from './ExperienceCard';

const CARD_WIDTH = 250;
const MOST_CARDS = 8;
/** What stands under a card's picture. The filters below the cards would otherwise move as they load. */
const TEXTS_HEIGHT = 92;

/** The nearest experiences, on Nearby's page of things to do. */
export default function ExperiencesSection({ locationCoordinates, isPlaceAwaited }: CategorySectionProps) {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const tier = useTierType();
  const textScale = useTextScale();
  const query = useAuthAwareListExperiencesQuery({}, { isAuthenticated });
  const { currentData } = query;
  const isLoading = query.isLoading || isPlaceAwaited;
  const experiences = sortByDistance(currentData ?? [], locationCoordinates).slice(0, MOST_CARDS);
  if (!isLoading && experiences.length === 0) return null;
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <Box gap="between-sm">
        <Box>
          <SectionHeading title="Book an experience" onSeeAll={() => navigateTo('ExperiencesList')} />
          <Secondary.Sm>Small events near you, just for members</Secondary.Sm>
        </Box>
        {isLoading ? (
          <LoadingState>
            <Skeleton width={CARD_WIDTH} height={CARD_WIDTH / 1.4 + TEXTS_HEIGHT * textScale} borderRadius={16} />
          </LoadingState>
        ) : (
          <HorizontalScroller contentContainerStyle={styles.row}>
            {experiences.map((experience) => (
              <ExperienceCard
                key={experience.id}
                experience={experience}
                tier={tier}
                width={CARD_WIDTH}
                onPress={() => navigateTo('ExperienceDetail', { id: experience.id })}
              />
            ))}
          </HorizontalScroller>
        )}
      </Box>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ row: { gap: 14 } });
