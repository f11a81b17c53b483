import { type NearbyClassesArgs, useToggleFavoriteLocationMutation } from '@core/features/fitness/requests';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { showErrorBanner } from '@kit/toasts/banners';
import type { FitnessStudio } from '../feed/studios';

/** `args` are those of the list on screen, which shows the change at once. */
export function useFavoriteToggle(args: NearbyClassesArgs) {
  const [toggleFavorite] = useToggleFavoriteLocationMutation();
  return async ({ zelkLocationId: locationId, isFavorite }: FitnessStudio) => {
    try {
      await toggleFavorite({ locationId, isFavorite: !isFavorite, params: args }).unwrap();
    } catch (error) {
      showErrorBanner(getErrorMessage(error, 'We couldn’t update your favorites. Try again in a moment.'));
    }
  };
}

export const FavoriteButton = ({ studio, onPress }: { studio: FitnessStudio; onPress: () => void }) => (
  <ButtonIcon
    icon={studio.isFavorite ? 'heart-fill' : 'heart-regular'}
    color="secondary"
    treatment="ghost"
    aria-pressed={studio.isFavorite}
    accessibilityLabel={`Favorite ${studio.locationName}`}
    onPress={onPress}
  />
);
