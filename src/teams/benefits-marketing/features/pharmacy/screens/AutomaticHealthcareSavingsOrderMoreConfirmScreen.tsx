import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { PayWithSection } from '@app/shared/wallet/PayWith';
import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useGetPharmacyTransactionByIdQuery } from '@core/features/pharmacy/requests';
import { coveredItemsOf } from '@core/features/pharmacy/rules';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatCents } from '@core/services/format/money';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Icon } from '@kit/icons/Icon';
import { QueryView } from '@kit/screen/QueryView';
import { ConfirmButton, ReviewTotal } from '@kit/screen/ReviewPage';
import { RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { showToast } from '@kit/toasts/show-toast';
import { FAQs, LearnMore } from '../../health-accounts/parts/help';
import { splitLocation } from '../../reimbursements/rules';
import { AutomaticSavingsRow } from '../parts/AutomaticSavingsRow';
import { GradientPage } from '../parts/frame';
import { PurchasesList } from '../parts/order-items';
import { totalOfItems } from '../rules';
import { PHARMACY_ORDER, useOrderSubmission } from '../use-order';

const PAGE = { title: 'Review your order' };
const ORDER_STEPS = ['AutomaticHealthcareSavingsOrderMore', 'AutomaticHealthcareSavingsOrderMoreConfirm'];

const NO_CARD = 'Please select a payment method';

const warn = (title: string) =>
  showToast({
    title,
    type: 'warning',
    animationType: 'TOP',
    icon: <Icon token="warning-fill" size="content-md" color="validation/foreground/content/warning" />,
  });

function Review({ purchase, itemIds }: { purchase: PharmacyTransaction; itemIds: readonly string[] }) {
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const { card, payWith, isLoading } = useCardChoice('pharmacy', {
    purchaseId: `${PHARMACY_ORDER}:${purchase.id}`,
  });
  const { submit, isSubmitting } = useOrderSubmission();

  const items = coveredItemsOf(purchase).filter(({ id }) => itemIds.includes(id));
  const totalCents = totalOfItems(items);
  const { address, store } = splitLocation(purchase.location);
  const { error, setError, begin } = useCheckoutError(card ? undefined : NO_CARD, {
    cardId: card?.id,
    details: undefined,
  });

  async function confirm() {
    begin();
    if (!card) {
      warn(NO_CARD);
      return;
    }
    const order = { transactionId: purchase.id, itemIds: items.map(({ id }) => id), creditCardId: card.id, totalCents };
    const outcome = await submit(order);
    if (outcome.kind === 'refused') {
      const message = getErrorMessage(outcome.error, 'We couldn’t place your order. Please try again.');
      setError(message);
      if (!showRefusal('We didn’t place your pharmacy order', message)) warn(message);
    }
    if (outcome.kind !== 'accepted' || !outcome.answer) return;
    const { id: orderId } = outcome.answer;
    showReceipt('Your order is placed', () =>
      replaceScreens((name) => ORDER_STEPS.includes(name), {
        name: 'AutomaticHealthcareSavingsOrderMoreSuccess',
        params: { orderId },
      }),
    );
  }

  return (
    <GradientPage
      {...PAGE}
      testID="order-review"
      footer={
        <ConfirmButton
          content={`Order for ${formatCents(totalCents)}`}
          error={error}
          isLoading={isSubmitting || isLoading}
          onPress={() => void confirm()}
        />
      }
    >
      <ReviewTotal label="You pay" amount={formatCents(totalCents)} />
      <Card>
        <PurchasesList reorderItems={items.map(({ amountCents, ...item }) => ({ ...item, priceCents: amountCents }))} />
      </Card>
      <PayWithSection {...payWith} />
      <RowGroup>
        <AutomaticSavingsRow />
      </RowGroup>
      <Secondary.Sm>{`We’ll have it ready for pickup at ${[store, address].filter(Boolean).join(', ')}.`}</Secondary.Sm>
      <FAQs />
      <LearnMore />
    </GradientPage>
  );
}

export default function AutomaticHealthcareSavingsOrderMoreConfirmScreen({
  route,
}: ScreenProps<'AutomaticHealthcareSavingsOrderMoreConfirm'>) {
  const { transactionId, itemIds } = route.params;
  const query = useGetPharmacyTransactionByIdQuery({ transactionId });
  if (query.currentData) return <Review purchase={query.currentData} itemIds={itemIds} />;
  return (
    <GradientPage {...PAGE}>
      <QueryView query={query} errorTitle="We couldn’t load your order" />
    </GradientPage>
  );
}
