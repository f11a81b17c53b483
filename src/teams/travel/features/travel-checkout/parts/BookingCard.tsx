import { SecurityCodeField } from '@app/shared/card-entry/SecurityCodeField';
import { PayWithSection } from '@app/shared/wallet/PayWith';
import type { WalletCreditCard } from '@core/features/wallet/types';
import type { ComponentProps } from 'react';
import { useTravelCreditsContext } from '../TravelCreditsProvider';

type Props = ComponentProps<typeof PayWithSection<WalletCreditCard>> & {
  /** Asks for the card's security code, too. */
  code?: false | Pick<ComponentProps<typeof SecurityCodeField>, 'ref' | 'onReady'>;
};

/** The card that pays a booking. It waits for the credits above it, which would take its place under the finger. */
export function BookingCard({ isLoading, code, ...payWith }: Props) {
  const { areFirstCreditsLoading } = useTravelCreditsContext();
  const { selected: card, isDisabled } = payWith;
  return (
    <>
      <PayWithSection {...payWith} isLoading={isLoading || areFirstCreditsLoading} />
      {card && code && <SecurityCodeField key={card.id} {...code} card={card} isDisabled={isDisabled} />}
    </>
  );
}
