import useAutopay from '@app/shared/home/use-autopay';
import { useTask } from '@app/shared/tasks/use-task';
import {
  isRunningShare,
  MAY_STOP_ROOMMATES,
  selectCurrentAutopay,
  selectIsAutopayShared,
} from '@core/features/autopay/selectors';
import { AUTOPAY_SPLIT_MESSAGES } from '@core/features/autopay/texts';
import type { AutopayConfig } from '@core/features/autopay/types';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useSelector } from 'react-redux';
import { useTurnOffText } from '../use-turn-off-text';
import { Notice } from './Notice';

interface Props {
  /** The sheet is shown while this is set. */
  autopay?: AutopayConfig;
  onClose: () => void;
  onTurnedOff?: () => void;
}

export function DeleteAutopaySheet({ autopay, onClose, onTurnedOff }: Props) {
  const { turnOffAutopayById } = useAutopay();
  const current = useSelector(selectCurrentAutopay);
  const text = useTurnOffText(AUTOPAY_SPLIT_MESSAGES.manualPaymentsRequired, autopay?.lastPaymentDate);
  const { isRunning: isBusy, run } = useTask('We couldn’t turn off autopay. Please try again.');
  const isAutopayShared = useSelector(selectIsAutopayShared);

  function warnOfRoommates(config: AutopayConfig) {
    if (config.id === current?.id) return isAutopayShared && AUTOPAY_SPLIT_MESSAGES.turnOffWarning100;
    return isRunningShare(config) && MAY_STOP_ROOMMATES;
  }
  const warning = autopay && warnOfRoommates(autopay);

  async function turnOff() {
    if (!autopay?.id) throw new Error('The autopay has no id');
    const result = await turnOffAutopayById(autopay.id);
    onClose();
    if (result !== null) onTurnedOff?.();
  }

  return (
    <SheetDialog show={autopay !== undefined} close={onClose} accessibilityLabel={AUTOPAY_SPLIT_MESSAGES.turnOffTitle}>
      <Box gap="between-xl" pt="padding-4xl">
        <Box gap="between-xs">
          <Heading.Md>{AUTOPAY_SPLIT_MESSAGES.turnOffTitle}</Heading.Md>
          <Secondary.Md>{text}</Secondary.Md>
        </Box>
        {warning && <Notice tone="warning" lines={[warning]} />}
        <Box gap="between-sm">
          <Button
            content="Yes, turn it off"
            size="large"
            behavior="fill"
            isLoading={isBusy}
            onPress={() => void run(turnOff)}
          />
          <Button content="Keep autopay" size="large" behavior="fill" treatment="ghost" onPress={onClose} />
        </Box>
      </Box>
    </SheetDialog>
  );
}
