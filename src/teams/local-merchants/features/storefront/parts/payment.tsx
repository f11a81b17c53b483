import { SecurityCodeField } from '@app/shared/card-entry/SecurityCodeField';
import { BalanceNotLoaded } from '@app/shared/wallet/BalanceNotLoaded';
import { PayWithSection } from '@app/shared/wallet/PayWith';
import { PointsPaymentSelector } from '@app/teams/platform/features/checkout-core/parts/PointsPaymentSelector';
import { ZelkCashSwitch } from '@app/teams/platform/features/checkout-core/parts/ZelkCashSwitch';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { LoadingRowGroup } from '@kit/screen/loading';
import { RowGroup } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Card } from '@kit/surfaces/cards/Card';
import type { ComponentProps } from 'react';
import type { useCheckoutInfo } from '../checkout';
import type { OrderPayment } from '../order-payment';
import { formatStorefrontPrice } from '../rules';
import { buildCreditDescription } from './campaigns';

interface Props {
  payment: OrderPayment;
  info: ReturnType<typeof useCheckoutInfo>;
  codeField: ComponentProps<typeof SecurityCodeField>['ref'];
  isDisabled: boolean;
}

/** Everything that can pay for an order. */
export function CheckoutPayment({ payment, info, codeField, isDisabled }: Props) {
  const { cash, credit, retryCredit, canUseCredit, isCreditOn, setIsCreditOn, cardCents } = payment;
  const { selectedCreditCard: card, handleUpdateCvv } = info;
  return (
    <>
      <Card layout="dense" shadowMode="xSmallBottom">
        <PointsPaymentSelector
          {...payment.points.most}
          useCase={ConvertPointsUseCase.STOREFRONT}
          value={payment.points.applied}
          onSlidingComplete={payment.setPoints}
          onSettledChange={payment.setArePointsSettled}
        />
      </Card>
      {/* The credit’s switch would take the place of the one below it under the finger. */}
      {payment.isLoadingCredit ? (
        <LoadingRowGroup />
      ) : (
        <RowGroup>
          {retryCredit && <BalanceNotLoaded balance="credits" title="Delivery credit" onRetry={retryCredit} />}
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
      )}
      <PayWithSection {...info.payWith} isDisabled={isDisabled} />
      {card && cardCents > 0 && (
        <SecurityCodeField
          ref={codeField}
          key={card.id}
          card={card}
          onReady={handleUpdateCvv}
          isDisabled={isDisabled}
        />
      )}
    </>
  );
}
