import { toPlainBenefit } from '@app/shared/offers/benefit-text';
import { useCardContent } from '@app/shared/offers/card-content';
import type { PlxCardProps } from '@app/shared/offers/types';
import { SuggestionCard } from './SuggestionCard';

/** The block that draws an offer as a suggestion card. */
export default function PlxCardSuggestion(props: PlxCardProps) {
  const { slots, title, benefit, summary, imageUrl } = useCardContent(props);
  const { body } = slots.middle;
  return (
    <SuggestionCard
      eyebrow={toPlainBenefit(benefit)}
      heading={title}
      description={body}
      details={summary === body ? undefined : summary}
      imageUrl={imageUrl}
      onPress={props.onPress}
      onAskPress={props.onChinPress}
    />
  );
}
