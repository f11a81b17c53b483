import { useGetPharmacyTransactionByIdQuery } from '@core/features/pharmacy/requests';
import { coveredItemsOf, isPartnerPharmacy } from '@core/features/pharmacy/rules';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { formatCents } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { GradientPage } from '../parts/frame';
import { EligibleItemsList } from '../parts/order-items';
import { totalOfItems } from '../rules';

const PAGE = { title: 'Order again' };

function Choice({ purchase }: { purchase: PharmacyTransaction }) {
  const { navigateTo } = useZelkNavigation();
  const eligible = isPartnerPharmacy(purchase.location) ? coveredItemsOf(purchase) : [];
  const [chosenIds, setChosenIds] = useState(() => eligible.map(({ id }) => id));
  const chosen = eligible.filter(({ id }) => chosenIds.includes(id));

  if (eligible.length === 0) {
    return (
      <GradientPage {...PAGE}>
        <EmptyState
          icon="pill-bottle-regular"
          title="Nothing to order again"
          text="This purchase had no HSA/FSA-eligible items that we can order for you."
        />
      </GradientPage>
    );
  }

  const toggle = (id: string) =>
    setChosenIds((now) => (now.includes(id) ? now.filter((other) => other !== id) : [...now, id]));
  const itemIds = chosen.map(({ id }) => id);
  const buttonText = chosen.length > 0 ? `Continue with ${formatCents(totalOfItems(chosen))}` : 'Continue';
  return (
    <GradientPage
      {...PAGE}
      footer={
        <>
          <SpokenMessage text={buttonText} />
          <Button
            content={buttonText}
            size="large"
            behavior="fill"
            offReason={chosen.length === 0 && 'Choose an item'}
            onPress={() =>
              navigateTo('AutomaticHealthcareSavingsOrderMoreConfirm', { transactionId: purchase.id, itemIds })
            }
          />
        </>
      }
    >
      <Secondary.Md>Choose what you need. We’ll have it ready for pickup.</Secondary.Md>
      <EligibleItemsList
        purchases={[
          ...eligible.map((item) => ({ ...item, isEligible: true })),
          ...purchase.nonTransferableItems.map((item) => ({ ...item, isEligible: false })),
        ]}
        chosenIds={chosenIds}
        onToggle={toggle}
      />
    </GradientPage>
  );
}

export default function AutomaticHealthcareSavingsOrderMoreScreen({
  route,
}: ScreenProps<'AutomaticHealthcareSavingsOrderMore'>) {
  const query = useGetPharmacyTransactionByIdQuery({ transactionId: route.params.transactionId });
  if (query.currentData) return <Choice key={query.currentData.id} purchase={query.currentData} />;
  return (
    <GradientPage {...PAGE}>
      <QueryView query={query} errorTitle="We couldn’t load this purchase" />
    </GradientPage>
  );
}
