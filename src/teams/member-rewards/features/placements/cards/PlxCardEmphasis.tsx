import { ClaimPill } from '@app/shared/offers/badges';
import { toBenefitText, toPlainBenefit } from '@app/shared/offers/benefit-text';
import { CoverLogo, useCardContent } from '@app/shared/offers/card-content';
import { PlxEmphasisCard } from '@app/shared/offers/PlxEmphasisCard';
import type { PlxCardProps } from '@app/shared/offers/types';
import { useApplyFootnote } from '@core/features/placements/footnotes';

/** The block that draws an offer as an emphasis card. */
export default function PlxCardEmphasis(props: PlxCardProps) {
  const { slots, benefit, summary, imageUrl, fallbackUrls } = useCardContent(props);
  const { zelkCategory, isVelloraOffer, startDateTime, endDateTime, displayConfig: display } = props.offer;
  // The footnote's number goes on the benefit, unless the card has a description of its own.
  const hasBenefit = !display?.emphasisDescription && Boolean(benefit);
  const title = useApplyFootnote(display?.baseDisclaimer, display?.emphasisTitle || slots.middle.heading, hasBenefit);
  return (
    <PlxEmphasisCard
      {...{ isVelloraOffer, startDateTime, endDateTime, fallbackUrls }}
      title={toPlainBenefit(title)}
      category={zelkCategory}
      description={display?.emphasisDescription || (hasBenefit ? toBenefitText(benefit) : summary)}
      imageUrl={display?.tallImageUrl || imageUrl}
      videoUrl={display?.tallVideoUrl}
      buttonText={display?.buttonText}
      badge={<ClaimPill offer={props.offer} />}
      overlay={<CoverLogo offer={props.offer} />}
      onPress={props.onPress}
    />
  );
}
