import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { formatNumber } from '@core/services/format/shared-formatters';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { ItemRow } from '@kit/screen/rows';

interface Props {
  isSelected: boolean;
  onSelect: (isSelected: boolean) => void;
  priceInPoints: number;
  disabled: boolean;
  note?: string;
}

/** Pays for everything with points. */
export function PointsPaymentOption({ isSelected, onSelect, priceInPoints, disabled, note }: Props) {
  const { loyaltyUser, hasLoyaltyUserBasicError, refetch } = useLoyaltyUser();
  const row = { icon: 'zelk-points-regular', title: `Pay with ${formatNumber(priceInPoints)} points` } as const;
  if (!loyaltyUser && hasLoyaltyUserBasicError) {
    const retry = <RetryButton size="small" color="secondary" onRetry={refetch} />;
    return <ItemRow {...row} note="We couldn’t check your points." trailing={retry} />;
  }
  return (
    <ItemRow
      {...row}
      note={note}
      isDisabled={disabled}
      trailing={<Checkbox isSelected={isSelected} />}
      onPress={() => onSelect(!isSelected)}
    />
  );
}
