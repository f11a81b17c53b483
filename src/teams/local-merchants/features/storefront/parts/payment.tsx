import { SecurityCodeField } from '@app/shared/card-entry/SecurityCodeField';
import { PayWithSection } from '@app/shared/wallet/PayWith';
import { PointsPaymentSelector } from '@app/teams/platform/features/checkout-core/parts/PointsPaymentSelector';
import { ZelkCashSwitch } from '@app/teams/platform/features/checkout-core/parts/ZelkCashSwitch';
import { useGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { NO_POINTS, type PointsSelection } from '@core/features/points-to-cash/rules';
import { useAvailablePointsValue } from '@core/features/points-to-cash/use-unsafe-points-to-cash';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { asPoints, type Cents, convertCentsToDollar } from '@core/services/format/money';
import { RowGroup } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Card } from '@kit/surfaces/cards/Card';
import { useEffect, useState } from 'react';
import type { useCheckoutInfo } from '../checkout';
import type { OrderPayment } from '../order-payment';
import { formatStorefrontPrice } from '../rules';
import { buildCreditDescription } from './campaigns';

const useCase = ConvertPointsUseCase.STOREFRONT;

/** The most points that an amount takes, with what they are worth. None until that is known. */
function useMostPoints(payableCents: Cents): PointsSelection {
  const available = useAvailablePointsValue({ useCase });
  const coversAll = payableCents > 0 && available.valueCents >= payableCents;
  const { data: price } = useGetConversionRateQuery(
    { useCase, dollarAmount: convertCentsToDollar(payableCents) },
    { skip: !coversAll },
  );
  if (payableCents === 0 || available.valueCents === 0) return NO_POINTS;
  if (!coversAll) return available;
  return price?.pointsAmount ? { points: asPoints(price.pointsAmount), valueCents: payableCents } : NO_POINTS;
}

interface Props {
  payment: OrderPayment;
  info: ReturnType<typeof useCheckoutInfo>;
  isDisabled: boolean;
}

function PointsOption({ payment, isDisabled }: Pick<Props, 'payment' | 'isDisabled'>) {
  const { afterCreditCents, setPoints, setArePointsSettled } = payment;
  // An order that is being placed lowers the balance by itself.
  const hasTooManyPoints = payment.hasTooManyPoints && !isDisabled;
  const maximum = useMostPoints(afterCreditCents);
  /** Bumped to start the selector over. */
  const [round, setRound] = useState(0);
  useEffect(() => {
    if (!hasTooManyPoints) return;
    setPoints(NO_POINTS);
    setRound((last) => last + 1);
  }, [hasTooManyPoints]);
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <PointsPaymentSelector
        key={round}
        useCase={useCase}
        maximum={maximum}
        onSlidingComplete={setPoints}
        onSettledChange={setArePointsSettled}
      />
    </Card>
  );
}

/** Everything that can pay for an order. */
export function CheckoutPayment({ payment, info, isDisabled }: Props) {
  const { cash, credit, canUseCredit, isCreditOn, setIsCreditOn, cardCents } = payment;
  const { selectedCreditCard: card, handleUpdateCvv } = info;
  return (
    <>
      <PointsOption payment={payment} isDisabled={isDisabled} />
      <RowGroup>
        {credit && (
          <SwitchRow
            icon="ticket-regular"
            title={`${formatStorefrontPrice(credit.amount)} delivery credit`}
            note={
              canUseCredit
                ? buildCreditDescription(credit)
                : `For orders of ${formatStorefrontPrice(credit.amount)} or more`
            }
            isOn={isCreditOn && canUseCredit}
            isDisabled={!canUseCredit}
            onChange={setIsCreditOn}
          />
        )}
        <ZelkCashSwitch
          cash={cash}
          useCase={ZelkCashUseCase.HOME_DELIVERY}
          available={cash.eligibleCash}
          applied={payment.zelkCashCents}
          isOn={payment.isCashOn}
          onChange={payment.setIsCashOn}
        />
      </RowGroup>
      <PayWithSection {...info.payWith} isDisabled={isDisabled} />
      {card && cardCents > 0 && (
        <SecurityCodeField key={card.id} card={card} onReady={handleUpdateCvv} isDisabled={isDisabled} />
      )}
    </>
  );
}
