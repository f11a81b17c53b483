import { selectIsAddOnSelected, toggleAddOn } from '@core/features/experiences/state';
import type { AddOnOption } from '@core/features/experiences/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { Section } from '@kit/layout/Section';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import { useSelector } from 'react-redux';
import { useCostFormatting } from '../detail/formatting';

interface ItemProps {
  option: AddOnOption;
  quantity: number;
}

function AddOnItem({ option, quantity }: ItemProps) {
  const dispatch = useAppDispatch();
  const { formatCost } = useCostFormatting();
  const isSelected = useSelector(selectIsAddOnSelected(option.id));
  const price = formatCost([option]);
  return (
    <ItemRow
      title={option.name}
      note={
        <>
          <Secondary.Xs>{option.description}</Secondary.Xs>
          <Label.Xs>{quantity > 1 ? `${price} for each guest` : price}</Label.Xs>
        </>
      }
      trailing={<Checkbox isSelected={isSelected} />}
      onPress={() => dispatch(toggleAddOn(option.id))}
    />
  );
}

interface Props {
  addOnOptions?: readonly AddOnOption[];
  /** The number of spots. */
  quantity: number;
}

export function ExperienceAddOnV2({ addOnOptions = [], quantity }: Props) {
  if (addOnOptions.length === 0) return null;
  return (
    <Section token="1-item-even-flat" variant="none" header={<SectionHeading title="Add-ons" />}>
      <RowGroup>
        {addOnOptions.map((option) => (
          <AddOnItem key={option.id} option={option} quantity={quantity} />
        ))}
      </RowGroup>
    </Section>
  );
}
