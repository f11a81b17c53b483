import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import type { Detent } from '@kit/sheets/detents';
import type { SharedValue } from 'react-native-reanimated';
import { SHEET_SPRING_RESPONSE_TIME } from '../../neighborhood-map/constants';
import { useOverlaySheet } from '../use-overlay-sheet';
import { InlineNeighborhoodSheet } from './sheet-lists';

export interface InlineCategorySheetProps {
  categoryToken?: string;
  /** A merchant's page lies over the category, which comes back when that page closes. */
  pdpOpen?: boolean;
  snapPoints: readonly Detent[];
  animatedPosition: SharedValue<number>;
  /** The member closed the sheet. */
  onClosed(): void;
}

/** The open category, over the map. */
export default function InlineCategorySheet(props: InlineCategorySheetProps) {
  const { categoryToken, pdpOpen = false, snapPoints, animatedPosition, onClosed } = props;
  const sheet = useOverlaySheet(Boolean(categoryToken) && !pdpOpen, Math.max(snapPoints.length - 1, 0), onClosed);
  // TODO(category): show the rows of `useCategorySheetFlatListProps`.
  return (
    <InlineNeighborhoodSheet
      {...sheet}
      testID="category-sheet"
      snapPoints={snapPoints}
      animatedPosition={animatedPosition}
      springResponseTime={SHEET_SPRING_RESPONSE_TIME}
      head={<ButtonIcon icon="x-regular" color="secondary" aria-label="Close" onPress={onClosed} />}
      data={[]}
      renderItem={() => null}
    />
  );
}
