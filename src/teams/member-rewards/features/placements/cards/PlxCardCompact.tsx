import { badgeStyles, ClaimPill } from '@app/shared/offers/badges';
import { toBenefitText } from '@app/shared/offers/benefit-text';
import { useCardContent } from '@app/shared/offers/card-content';
import { MiniCard } from '@app/shared/offers/MiniCard';
import { buildCardMetadata } from '@app/shared/offers/result-pieces';
import type { PlxCardProps } from '@app/shared/offers/types';
import { ResultActions } from './ResultActions';

/** The block that draws an offer as a compact card. */
export default function PlxCardCompact(props: PlxCardProps) {
  const { slots, title, benefit, detail, imageUrl, fallbackUrls } = useCardContent(props);
  return (
    <MiniCard
      eyebrow={benefit && toBenefitText(benefit)}
      headline={title}
      imageUrl={imageUrl}
      fallbackUrls={fallbackUrls}
      badge={<ClaimPill offer={props.offer} style={badgeStyles.inline} />}
      metadata={buildCardMetadata(detail, props.offer.zelkCategory === 'DINING')}
      isElevated={props.blockType === 'ELEVATED_COMPACT'}
      isFlat={props.blockType === 'FLAT_COMPACT'}
      onPress={props.onPress}
      actions={<ResultActions {...props} form="compact" timeSlots={slots.timeSlots} style={{ marginTop: 10 }} />}
    />
  );
}
