import type { FitnessAddOn } from '@core/features/fitness/types';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ItemRow, RowGroup } from '@kit/screen/rows';

interface Props {
  addOns: readonly FitnessAddOn[];
  onEdit: () => void;
}

/** The chosen extras, which cost nothing. */
export function ComplimentaryAddonBlock({ addOns, onEdit }: Props) {
  if (addOns.length === 0) return null;
  return (
    <RowGroup
      title="Free extras"
      action={<Button content="Edit" size="small" color="secondary" onPress={onEdit} style={{ minWidth: 72 }} />}
    >
      {addOns.map(({ id, name = 'Extra', imageUrl, quantity }) => (
        <ItemRow
          key={id}
          leading={<Thumbnail variant="image" src={imageUrl} />}
          title={quantity > 1 ? `${name} × ${quantity}` : name}
        />
      ))}
    </RowGroup>
  );
}
