/*
 * Loads the partner named in the route and hands it to the transfer form with the amount to start
 * from.
 */
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PartnerLoader } from '../parts/PartnerLoader';
import { TransferForm } from '../parts/TransferForm';

export default function TransferPointsScreen({ route }: ScreenProps<'TransferPoints'>) {
  const { recordId, points } = route.params;
  const { navigation } = useZelkNavigation();
  // Replaces the form, so that going back from the receipt doesn't lead to a transfer already
  // made.
  const showReceipt = (transactionId?: string) => navigation.replace('TransferComplete', { recordId, transactionId });
  return (
    <PartnerLoader recordId={recordId}>
      {(partner) => <TransferForm partner={partner} points={points} onComplete={showReceipt} />}
    </PartnerLoader>
  );
}
