import { formatNumber } from '@core/services/format/shared-formatters';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { ItemRow } from '@kit/screen/rows';

interface Props {
  isSelected: boolean;
  onSelect: (isSelected: boolean) => void;
  priceInPoints: number;
  disabled: boolean;
  note?: string;
}

export const PointsPaymentOption = ({ isSelected, onSelect, priceInPoints, disabled, note }: Props) => (
  <ItemRow
    icon="zelk-points-regular"
    title={`Pay with ${formatNumber(priceInPoints)} points`}
    note={note}
    isDisabled={disabled}
    trailing={<Checkbox isSelected={isSelected} />}
    onPress={() => onSelect(!isSelected)}
  />
);
