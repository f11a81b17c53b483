import { useTask } from '@app/shared/tasks/use-task';
import { useEndingPayments } from '@core/features/payment-schedule/use-ending-payments';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { disconnectUnitByUuid, getAllUnits } from '@core/features/unit-connection/actions';
import { setPendingOonUnits } from '@core/features/unit-connection/state';
import type { PendingOonUnit } from '@core/features/unit-connection/types';
import { Button } from '@kit/controls/buttons/Button';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { showAlert } from '@platform/alert';
import { useIsFocused } from '@react-navigation/native';
import { formatOonAddress, needsConfirmation } from '../rules';
import { OON_CONNECTION_COPY as COPY } from '../texts';

/** Tells the member about out-of-network homes that duplicate the loan they just claimed. */
export default function MortgageOonConnectionPopup({
  units,
  onComplete,
}: {
  units: PendingOonUnit[];
  onComplete: () => void;
}) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const { isRunning: isBusy, run } = useTask(COPY.errorTitle);
  const { describeEnding, isLoading } = useEndingPayments(true);
  const undecided = units.filter(needsConfirmation);
  const isAsking = undecided.length > 0;
  const title = isAsking ? COPY.confirmTitle : COPY.autoTitle;

  async function removeDuplicates() {
    const results = await Promise.allSettled(
      undecided.map(({ unitUuid }) => dispatch(disconnectUnitByUuid({ unitUuid })).unwrap()),
    );
    const failed = undecided.filter((_, index) => results[index]?.status === 'rejected');
    if (failed.length > 0) {
      dispatch(setPendingOonUnits(failed));
      showAlert(COPY.errorTitle, COPY.errorBody, [{ text: 'OK' }]);
      return;
    }
    onComplete();
    await dispatch(getAllUnits());
    void dispatch(getCurrentUnitAndDetails());
  }

  return (
    <SheetDialog show={isFocused} close={onComplete} accessibilityLabel={title}>
      <Box gap="between-md" pt="padding-4xl">
        <Heading.Md>{title}</Heading.Md>
        {isAsking && <Secondary.Sm>{COPY.confirmDescription}</Secondary.Sm>}
        <RowGroup>
          {(isAsking ? undecided : units).map((home) => (
            <ItemRow
              mask
              key={home.unitUuid}
              icon="house-regular"
              title={formatOonAddress(home.address)}
              note={describeEnding(home.unitUuid)}
            />
          ))}
        </RowGroup>
        {isAsking ? (
          <>
            <Button
              content={COPY.removeDuplicate}
              size="large"
              behavior="fill"
              isLoading={isBusy || isLoading}
              onPress={() => void run(removeDuplicates)}
            />
            <Button
              content={COPY.keepBoth}
              treatment="ghost"
              behavior="fill"
              isDisabled={isBusy}
              onPress={onComplete}
            />
          </>
        ) : (
          <Button content={COPY.done} size="large" behavior="fill" onPress={onComplete} />
        )}
      </Box>
    </SheetDialog>
  );
}
