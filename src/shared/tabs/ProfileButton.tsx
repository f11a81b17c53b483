import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { selectUserFirstName } from '@core/features/user/selectors';
import { formatNumberWithAbbreviation } from '@core/services/format/compact-numbers';
import { initialsOf } from '@core/services/format/initials';
import { formatNumber } from '@core/services/format/shared-formatters';
import { ButtonProfile } from '@kit/controls/buttons/ButtonProfile';
import { useSelector } from 'react-redux';
import { labelled } from './profile-label';

/** Opens what is the member's own, and shows what they have. */
export function ProfileButton({ onPress }: { onPress: () => void }) {
  const { loyaltyUser, loadingLoyaltyUser, hasLoyaltyUserBasicError } = useLoyalty();
  const initial = initialsOf(useSelector(selectUserFirstName));
  const points = hasLoyaltyUserBasicError ? undefined : loyaltyUser?.availablePoints;
  const texts =
    points === undefined
      ? labelled(undefined, 'User profile')
      : labelled(
          `${formatNumberWithAbbreviation(points, { roundDown: true })} pts`,
          `User profile ${formatNumber(points)} points`,
        );
  return (
    <ButtonProfile
      {...texts}
      isLoadingContent={loadingLoyaltyUser}
      initial={initial}
      testID="profile-button"
      accessibilityHint="Open profile menu"
      onPress={onPress}
    />
  );
}
