import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { usePointsToCash } from '@core/features/points-to-cash/use-points-to-cash';
import { useContentQuery } from '@core/services/content/use-content-query';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { PlainRouteName } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ownValue } from '@core/services/utilities/own-value';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ReviewTotal } from '@kit/screen/ReviewPage';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Card } from '@kit/surfaces/cards/Card';
import { SHOP_WITH_POINTS_QUERY } from '../content';
import { PendingPage } from '../parts/shopping-page';

/** Where a section's tag leads. A section with another tag is left out. */
const DESTINATIONS: Record<string, { screen: PlainRouteName; note: string }> = {
  amazon: { screen: 'AmazonShopping', note: 'Pay with points at checkout' },
  fis: { screen: 'FISMerchants', note: 'At the pump and the register' },
  'gift-cards': { screen: 'GiftCardHome', note: 'For you or someone else' },
  collection: { screen: 'Swag', note: 'Home goods we love' },
};

export default function ShopWithPointsHomeScreen() {
  const { navigateTo } = useZelkNavigation();
  const { data, loading, error, refetch } = useContentQuery(SHOP_WITH_POINTS_QUERY);
  const { availablePoints, creditValue, isLoading } = usePointsToCash({
    useCase: ConvertPointsUseCase.PAY_WITH_POINTS,
    skipQueryForZeroPoints: true,
  });
  const isWaiting = useBriefWait(isLoading);
  if (!data?.shopWithPointsPage) return <PendingPage isLoading={loading} refetch={refetch} error={error} />;
  return (
    <Page
      heading="Shop with points"
      description="Cover part of a purchase, or all of it, at the places you already shop."
    >
      {creditValue > 0 && (
        <Card shadowMode="xSmallBottom">
          <ReviewTotal
            label={`Your ${formatPoints(availablePoints)} points cover`}
            amount={toCurrencyString(creditValue)}
          />
        </Card>
      )}
      {/* The card above would push another row under the finger. */}
      {isWaiting ? (
        <LoadingRowGroup count={4} />
      ) : (
        <RowGroup title="Where to shop">
          {data.shopWithPointsPage.sections.map(({ id, title, tag, icon }) => {
            const destination = ownValue(DESTINATIONS, tag);
            if (!destination) return null;
            return (
              <LinkRow
                key={id}
                icon={icon?.name}
                title={title}
                note={destination.note}
                onPress={() => navigateTo(destination.screen)}
              />
            );
          })}
        </RowGroup>
      )}
    </Page>
  );
}
