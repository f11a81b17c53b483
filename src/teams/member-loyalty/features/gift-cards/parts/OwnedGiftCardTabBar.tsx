import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { GIFT_CARD_STATUS } from '../texts';

interface Props {
  selectedId: string;
  onSelect: (id: string) => void;
}

export const OwnedGiftCardTabBar = ({ selectedId, onSelect }: Props) => (
  <ButtonSegmented
    choices={3}
    accessibilityLabel="Your gift cards"
    segmentContent={GIFT_CARD_STATUS.map(({ name }) => name)}
    position={GIFT_CARD_STATUS.findIndex(({ id }) => id === selectedId)}
    onPositionChange={(position) => onSelect(GIFT_CARD_STATUS[position]?.id ?? selectedId)}
  />
);
