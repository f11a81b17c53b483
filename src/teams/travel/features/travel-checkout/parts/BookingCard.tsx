import { PayWithSection } from '@app/shared/wallet/PayWith';
import type { WalletCreditCard } from '@core/features/wallet/types';
import type { ComponentProps } from 'react';
import { useTravelCreditsContext } from '../TravelCreditsProvider';

/** The card that pays a booking. It waits for the credits above it, which would take its place under the finger. */
export function BookingCard({ isLoading, ...props }: ComponentProps<typeof PayWithSection<WalletCreditCard>>) {
  const { areFirstCreditsLoading } = useTravelCreditsContext();
  return <PayWithSection {...props} isLoading={isLoading || areFirstCreditsLoading} />;
}
