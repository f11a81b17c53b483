import { useCardContent } from '@app/shared/offers/card-content';
import { PlxEmphasisCard } from '@app/shared/offers/PlxEmphasisCard';
import type { PlxCardProps } from '@app/shared/offers/types';

/** The block that draws an offer as an emphasis card. */
export default function PlxCardEmphasis(props: PlxCardProps) {
  const { title, benefit, summary, imageUrl } = useCardContent(props);
  const { zelkCategory, isVelloraOffer, startDateTime, endDateTime, displayConfig: display } = props.offer;
  return (
    <PlxEmphasisCard
      {...{ title, isVelloraOffer, startDateTime, endDateTime }}
      category={zelkCategory}
      description={display?.emphasisDescription || benefit || summary}
      imageUrl={display?.tallImageUrl || imageUrl}
      buttonText={display?.buttonText}
      onPress={props.onPress}
    />
  );
}
