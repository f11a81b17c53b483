import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { SheetDraggable } from '@kit/sheets/SheetDraggable';
import type { SharedValue } from 'react-native-reanimated';
import { useOverlaySheet } from '../use-overlay-sheet';
import { PlaceRow } from './PlaceRow';

interface Props {
  merchantId?: string;
  animatedPosition: SharedValue<number>;
  onClosed(): void;
}

export function InlineMerchantSheet({ merchantId, animatedPosition, onClosed }: Props) {
  const sheet = useOverlaySheet(Boolean(merchantId), 0, onClosed);
  // TODO(merchant-page): show the merchant's page.
  return (
    <SheetDraggable {...sheet} snapPoints={['58%', '100%']} animatedPosition={animatedPosition}>
      <ButtonIcon icon="x-regular" color="secondary" aria-label="Close" onPress={onClosed} />
      {merchantId && <PlaceRow merchantId={merchantId} onPress={onClosed} />}
    </SheetDraggable>
  );
}
