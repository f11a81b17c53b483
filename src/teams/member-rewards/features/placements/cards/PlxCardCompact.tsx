import { useCardContent } from '@app/shared/offers/card-content';
import { MiniCard } from '@app/shared/offers/MiniCard';
import { buildCardMetadata } from '@app/shared/offers/result-pieces';
import type { PlxCardProps } from '@app/shared/offers/types';
import { ResultActions } from './ResultActions';

/** The block that draws an offer as a compact card. */
export default function PlxCardCompact(props: PlxCardProps) {
  const { slots, title, benefit, detail, imageUrl } = useCardContent(props);
  return (
    <MiniCard
      eyebrow={benefit || undefined}
      headline={title}
      imageUrl={imageUrl}
      metadata={buildCardMetadata(detail, props.offer.zelkCategory === 'DINING')}
      isElevated={props.blockType === 'ELEVATED_COMPACT'}
      onPress={props.onPress}
      actions={<ResultActions {...props} form="compact" timeSlots={slots.timeSlots} style={{ marginTop: 10 }} />}
    />
  );
}
