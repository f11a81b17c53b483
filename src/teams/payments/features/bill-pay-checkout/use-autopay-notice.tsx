import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useRef, useState } from 'react';

const STILL_GOES_OUT = 'This is an extra payment. Your next autopay will still go out as scheduled.';

/** Asks once before a one-time payment on top of an autopay, then pays. */
export function useAutopayNotice(isAutopayActive: boolean, pay: () => unknown, text = STILL_GOES_OUT) {
  const [isOpen, setOpen] = useState(false);
  const isConfirmed = useRef(false);

  function confirm() {
    isConfirmed.current = true;
    setOpen(false);
    pay();
  }

  return {
    payAfterNotice: () => void (isAutopayActive && !isConfirmed.current ? setOpen(true) : pay()),
    noticeSheet: (
      <ConfirmDialog
        show={isOpen}
        title="Autopay is already on"
        text={text}
        action={{ label: 'Make an extra payment', onPress: confirm }}
        onClose={() => setOpen(false)}
      />
    ),
  };
}
