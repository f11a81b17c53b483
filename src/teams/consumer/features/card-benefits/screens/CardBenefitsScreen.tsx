/*
 * Lists a card's benefits, with a state of its own for loading, failure and an empty list.
 * useCardBenefits reads the card first, because the card determines which content screen to load,
 * and joins both into one query result. QueryView passes the loaded list to BenefitRows, whose
 * rows open the single benefit.
 */
import type { ScreenProps } from '@core/services/navigation/route-params';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { BenefitRows } from '../CardHolderBenefitsBlock';
import { useCardBenefits } from '../use-benefits';

export default function CardBenefitsScreen({ route }: ScreenProps<'CardBenefitsScreen'>) {
  const { cardId } = route.params;
  const query = useCardBenefits(cardId);
  return (
    <Page heading="Card benefits" description="Everything that comes with your card." testID="card-benefits">
      <QueryView
        query={query}
        errorTitle="We couldn’t load your benefits"
        loading={<LoadingRowGroup count={4} />}
        empty={<EmptyState icon="gift-regular" title="No benefits to show" text="Please check back later." />}
      >
        {(benefits) => <BenefitRows cardId={cardId} benefits={benefits} />}
      </QueryView>
    </Page>
  );
}
