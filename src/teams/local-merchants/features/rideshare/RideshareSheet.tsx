import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { linkLyftAccount } from '@core/features/rides/link-requests';
import { type RideshareModalState, rideshareSelector, setRideshareModalState } from '@core/features/rides/link-state';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useUser } from '@core/features/user/use-user';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { useAppState } from '@core/services/utilities/use-app-state';
import { wait } from '@core/services/utilities/wait';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { ClickEventName, ErrorEventName, rideshareSheetEvents, SuccessEventName } from './events';
import { openLyft } from './lyft-app';
import { closeRideshareSheet, rideshareSheetRef } from './sheet-handle';
import { rideshareErrors, rideshareModalStates } from './texts';
import { useRefreshLyftLink } from './use-lyft-link';

const CLOSING_MS = 400;

const isExplained = (code = ''): code is keyof typeof rideshareErrors => Object.hasOwn(rideshareErrors, code);

/** Links the member's Lyft account, or leads to Lyft to manage the link. `openRideshareSheet` opens it. */
export function RideshareSheet() {
  const dispatch = useAppDispatch();
  const refresh = useRefreshLyftLink();
  /** From the press that leads to Lyft until something has changed there. */
  const isVisiting = useRef(false);
  const { phoneNumber, isLoadingUser } = useUser();
  const { lyft, modalState, isConnectingAccount } = useSelector((state: RootState) => rideshareSelector(state));
  const { title, body, buttonText, warningText } = rideshareModalStates[modalState];
  const { error: refusal, setError } = useCheckoutError(undefined, { details: modalState });
  const show = (next: RideshareModalState) => dispatch(setRideshareModalState(next));

  // Otherwise whoever unlinks the account later would be told to wait for a request that is over.
  const isRequestOver = modalState === 'PENDING' && lyft.connectionStatus === 'LINKED';
  useEffect(() => {
    if (isRequestOver) show('LINKED');
  }, [isRequestOver]);

  /** After a visit to Lyft, where the member may have linked, unlinked or created the account. */
  async function catchUp() {
    if (!isVisiting.current) return;
    const isLinked = await refresh();
    if (isLinked === undefined) return;
    const wasLinked = modalState === 'LINKED';
    if (isLinked !== wasLinked) {
      isVisiting.current = false;
      showToast({ title: `Your Lyft account is ${isLinked ? 'linked' : 'unlinked'}`, type: 'positive' });
    }
  }
  useAppState(() => void catchUp());

  async function link() {
    rideshareSheetEvents.click(ClickEventName.LinkLyftAccountButtonPressed);
    const result = await dispatch(linkLyftAccount());
    if (linkLyftAccount.fulfilled.match(result)) {
      rideshareSheetEvents.success(SuccessEventName.AccountLinkedSuccess);
      return show('PENDING');
    }
    const error = result.payload;
    rideshareSheetEvents.error(ErrorEventName.AccountLinkedError, { errorCode: error?.code });
    if (!isExplained(error?.code)) {
      const title = getErrorMessage(error, 'We couldn’t reach Lyft. Please try again.');
      setError(title);
      return showToast({ title, type: 'negative' });
    }
    show(error.code as RideshareModalState);
    if (error.code === 'ACCOUNT_ALREADY_LINKED') await refresh();
  }

  async function goToLyft() {
    rideshareSheetEvents.click(ClickEventName.GoToLyftButtonPressed);
    isVisiting.current = true;
    closeRideshareSheet();
    // Not `onClosed`: the page may drop the row that holds this sheet before then.
    await wait(CLOSING_MS);
    await openLyft(phoneNumber);
    await catchUp();
  }

  return (
    <SheetPartial ref={rideshareSheetRef} accessibilityLabel={title} onClosed={() => setError(undefined)}>
      <Box gap="between-xl">
        <Box gap="between-sm">
          <Heading.Md>{title}</Heading.Md>
          <Secondary.Md>{body}</Secondary.Md>
        </Box>
        <RowGroup>
          <ItemRow mask icon="phone-regular" title={formatPhoneNumberIntl(phoneNumber)} note="Your phone number" />
        </RowGroup>
        {warningText && <Secondary.Sm>{warningText}</Secondary.Sm>}
        <ErrorText isTriedAgain={isConnectingAccount}>{refusal}</ErrorText>
        <Button
          content={buttonText}
          size="large"
          behavior="fill"
          // Lyft finds the account by the number, which loads with the member's profile.
          isLoading={isConnectingAccount || (!phoneNumber && isLoadingUser)}
          offReason={!phoneNumber && 'We don’t have your phone number yet'}
          onPress={() => void (modalState === 'UNLINKED' ? link() : goToLyft())}
        />
      </Box>
    </SheetPartial>
  );
}
