import { Button } from '@kit/controls/buttons/Button';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useRef } from 'react';
import { LinkAccountCardSkeleton } from '../../../parts/feature-cards';
import { ClickEventName, parkingLog } from '../events';
import type { useParkingAccount } from '../use-parking';
import { MetropolisLogo } from './MetropolisLogo';
import { ParkingProfileCard } from './ParkingProfileCard';
import { RegisterCarSheet } from './RegisterCarSheet';

/** The member's parking account, or the way to open one. */
export function ParkingAccountBlock({
  account,
  isError,
  error,
  isFetching,
  refetch,
}: ReturnType<typeof useParkingAccount>) {
  const sheet = useRef<Pick<SheetHandle, 'open'>>(null);
  function register() {
    parkingLog('ParkingProfile').click(ClickEventName.RegisterCarButtonPressed);
    sheet.current?.open();
  }
  if (account === undefined && isError) {
    return (
      <ErrorState
        title="We couldn’t load your parking account"
        onRetry={refetch}
        isRetrying={isFetching}
        error={error}
      />
    );
  }
  if (account === undefined) return <LinkAccountCardSkeleton />;
  return (
    <>
      {account ? (
        <ParkingProfileCard account={account} onRegister={register} />
      ) : (
        <Card shadowMode="xSmallBottom">
          <Box gap="between-lg" alignItems="flex-start">
            <MetropolisLogo />
            <Box gap="between-3xs">
              <Strong.Sm>Park without a ticket</Strong.Sm>
              <Secondary.Sm>Register your car, drive in and out, and earn points every time you park.</Secondary.Sm>
            </Box>
          </Box>
          <Button content="Register car" size="large" behavior="fill" onPress={register} />
        </Card>
      )}
      <RegisterCarSheet ref={sheet} />
    </>
  );
}
