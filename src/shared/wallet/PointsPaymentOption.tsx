import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { ItemRow } from '@kit/screen/rows';
import { BalanceNotLoaded } from './BalanceNotLoaded';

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
  const title = `Pay with ${formatNumber(priceInPoints)} points`;
  if (!loyaltyUser && hasLoyaltyUserBasicError)
    return <BalanceNotLoaded balance="points" title={title} onRetry={refetch} />;
  return (
    <ItemRow
      icon="zelk-points-regular"
      title={title}
      note={note}
      isDisabled={disabled}
      trailing={<Checkbox isSelected={isSelected} />}
      onPress={() => onSelect(!isSelected)}
    />
  );
}
