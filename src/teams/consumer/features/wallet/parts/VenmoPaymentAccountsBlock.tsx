import { useVenmoLinking } from '@app/shared/wallet/use-venmo-linking';
import { VenmoPaymentAccountItem } from '@app/shared/wallet/VenmoPaymentAccountItem';
import { mapVenmoBalanceToPaymentMethod } from '@core/features/wallet/venmo';
import { useGetLinkedAccountQuery } from '@core/features/wallet/venmo-requests';
import { isRefusal } from '@core/services/errors/error-checks';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';

function VenmoAccount() {
  const { data, error, isLoading, refetch } = useGetLinkedAccountQuery();
  const linking = useVenmoLinking();
  // A refusal says that the link has broken; anything else may pass by itself.
  const isBroken = isRefusal(error);

  if (isLoading) return <Skeleton height={72} borderRadius={16} />;
  if (!data && error && !isBroken) {
    return (
      <ErrorState title="We couldn’t load Venmo" text="Please try again in a moment." onRetry={refetch} error={error} />
    );
  }
  const method = mapVenmoBalanceToPaymentMethod(data);
  // A record without the member's name at Venmo can't pay, but it isn't "none".
  return <VenmoPaymentAccountItem method={method} isBroken={isBroken || Boolean(data && !method)} linking={linking} />;
}

export const VenmoPaymentAccountsBlock = () => (
  <Box gap="between-md" testID="venmo-accounts">
    <SectionHeading title="Venmo" />
    <VenmoAccount />
  </Box>
);
