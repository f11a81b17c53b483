import { ImageBadge } from '@app/shared/offers/badges';
import { toBenefitText } from '@app/shared/offers/benefit-text';
import { CoverLogo, useCardContent } from '@app/shared/offers/card-content';
import type { PlxCardProps } from '@app/shared/offers/types';
import { SuggestionCard } from './SuggestionCard';

/** The block that draws an offer as a suggestion card. */
export default function PlxCardSuggestion(props: PlxCardProps) {
  const { slots, title, benefit, summary, imageUrl, fallbackUrls } = useCardContent(props);
  const { body } = slots.middle;
  return (
    <SuggestionCard
      eyebrow={toBenefitText(benefit)}
      heading={title}
      description={body}
      details={summary === body ? undefined : summary}
      imageUrl={imageUrl}
      fallbackUrls={fallbackUrls}
      overlay={
        <>
          <ImageBadge offer={props.offer} badge={slots.imageArea.badge} />
          <CoverLogo offer={props.offer} />
        </>
      }
      onPress={props.onPress}
      onAskPress={props.onChinPress}
    />
  );
}
