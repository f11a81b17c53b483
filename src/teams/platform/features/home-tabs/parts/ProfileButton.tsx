import { formatNumberWithAbbreviation } from '@core/services/format/compact-numbers';
import { formatNumber } from '@core/services/format/shared-formatters';
import { ButtonProfile } from '@kit/controls/buttons/ButtonProfile';
import { useLoyaltyUser } from '../requests';

/** Opens what is the member's own, and shows what they have. */
export function ProfileButton({ onPress }: { onPress: () => void }) {
  const { loyaltyUser, hasLoyaltyUserBasicError } = useLoyaltyUser();
  const points = hasLoyaltyUserBasicError ? undefined : loyaltyUser?.availablePoints;
  const isKnown = points !== undefined;
  return (
    <ButtonProfile
      testID="profile-button"
      content={isKnown ? `${formatNumberWithAbbreviation(points, { roundDown: true })} pts` : undefined}
      accessibilityLabel={isKnown ? `User profile ${formatNumber(points)} points` : 'User profile'}
      accessibilityHint="Open profile menu"
      onPress={onPress}
    />
  );
}
