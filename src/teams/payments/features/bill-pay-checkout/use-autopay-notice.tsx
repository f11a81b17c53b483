import useAutopay from '@app/shared/home/use-autopay';
import { useMethodObstacle } from '@app/shared/home/use-method-obstacle';
import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useRef, useState } from 'react';
import { useFreshAutopay } from '../autopay/use-fresh-autopay';

export interface AutopayNotice {
  title?: string;
  text: string;
}

const STILL_GOES_OUT = { text: 'This is an extra payment. Your next autopay will still go out as scheduled.' };
export const MAY_GO_OUT = {
  title: 'We couldn’t check your autopay',
  text: 'If it’s on, it will still go out as scheduled, and this is an extra payment.',
};

/** For a payment outside the network. */
export function getAutopayNotice({
  isOn,
  hasFailed,
}: {
  isOn: boolean;
  hasFailed: boolean;
}): AutopayNotice | undefined {
  if (isOn) return STILL_GOES_OUT;
  return hasFailed ? MAY_GO_OUT : undefined;
}

/** Asks once before a one-time payment on top of an autopay, then pays. */
export function useAutopayNotice(notice: AutopayNotice | undefined, pay: () => unknown) {
  const [isOpen, setOpen] = useState(false);
  const isConfirmed = useRef(false);

  function confirm() {
    isConfirmed.current = true;
    setOpen(false);
    pay();
  }

  return {
    payAfterNotice: () => void (notice && !isConfirmed.current ? setOpen(true) : pay()),
    noticeSheet: (
      <ConfirmDialog
        show={isOpen}
        title={notice?.title ?? 'Autopay is already on'}
        text={notice?.text ?? ''}
        action={{ label: 'Make an extra payment', onPress: confirm }}
        onClose={() => setOpen(false)}
      />
    ),
  };
}

/** For a home whose rent autopay may mail as a check, whichever way the member pays it now. */
export function useCheckAutopayNotice(pay: () => unknown) {
  const { status } = useFreshAutopay();
  const { autopayActive, autopayConfig } = useAutopay();
  const canPay = useMethodObstacle(autopayConfig) === undefined;
  const notice = getAutopayNotice({ isOn: autopayActive && canPay, hasFailed: status === 'failed' });
  return { isPreparing: status === 'loading', ...useAutopayNotice(notice, pay) };
}
