/*
 * Activates a card by reading its tag or by sending its security code through the vault, and tells
 * the screen which step it is on. scan runs readAndActivate and submitSecurityCode runs
 * sendSecurityCode; both meet in finish when they succeed. If an answer fails or is lost, the
 * card's record is asked before the try counts as failed. All failures share one state, which
 * tells whether the message belongs at the code field or elsewhere on the page.
 */
import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { useTask } from '@app/shared/tasks/use-task';
import { initializeNfc, nfcGuardSession } from '@app/teams/platform/features/card-tap/nfc';
import { decodeFirstUriRecord, extractActivationCode } from '@app/teams/platform/features/card-tap/read-tag';
import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { useAuth } from '@core/features/auth/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLazyGetZelkCardQuery, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { useEventTracking } from '@core/services/analytics/use-event-tracking';
import { getErrorMessage, isAbortError } from '@core/services/errors/error-checks';
import { serviceError, textOr } from '@core/services/errors/http-failure';
import { getZelkError } from '@core/services/errors/readers';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { isAbandonedCheck } from '@core/services/submission/outcome';
import { showErrorBanner } from '@kit/toasts/banners';
import { showAlert } from '@platform/alert';
import type { VaultCollector } from '@platform/card-vault/types';
import { cardReader } from '@platform/nfc';
import { useEffect, useRef, useState } from 'react';
import { activationPath, useActivateCardWithCodeMutation } from './requests';

export type ActivationStep = 'nfc-ready' | 'nfc-scanning' | 'activating' | 'cvv-input' | 'activated';

const FAILED = 'Failed to activate card. Please try again.';
const { CARD_SCAN_STARTED, CARD_SCAN_ERROR, CARD_SCAN_SUCCESS } = WalletTrackingEvents;

/**
 * It also runs when no scan is open, so a failed stop is ignored.
 */
const stopReader = () => void cardReader.stop().catch(() => {});

/**
 * Resolves to false after an alert has told the member why, so the caller can simply stop. Whether
 * NFC is switched on is asked after initializeNfc has run.
 */
async function isReaderReady(): Promise<boolean> {
  if (!(await cardReader.isSupported())) {
    showAlert('NFC Not Supported', 'Your device does not support NFC. Please use the "Enter CVC instead" option.');
    return false;
  }
  await initializeNfc();
  if (await cardReader.isEnabled()) return true;
  showAlert('NFC Disabled', 'Please enable NFC in your device settings to scan your card.', [
    { text: 'Cancel', isCancel: true },
    { text: 'Open Settings', onPress: () => void cardReader.openSettings() },
  ]);
  return false;
}

/**
 * The given id is just the starting value: a later change of the argument has no effect, while
 * finish may put another id in its place.
 */
export function useCardActivation(initialCardId: string) {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const { isAuthenticated } = useAuth();
  const { trackObjectClick, trackObjectInteracted, trackError } = useEventTracking();
  const [activateCardWithCode, tapRequest] = useActivateCardWithCodeMutation();
  const [getZelkCard] = useLazyGetZelkCardQuery();
  const [cardId, setCardId] = useState(initialCardId);
  const [step, setStep] = useState<ActivationStep>('nfc-ready');
  // Holds one failure at a time. With isOfCode it is returned as codeError, otherwise as refusal,
  // and a new try clears it.
  const [failure, setFailure] = useState<{ message: string; isOfCode: boolean }>();
  const sending = useTask();
  // A ref changes at once, so a second press before the next render is already turned away. State
  // would still show the old value there.
  const isScanning = useRef(false);
  // The effect returns stopReader as its cleanup, so the reader doesn't go on listening after the
  // screen is gone.
  useEffect(() => stopReader, []);

  /** If only the response was lost, the card itself says that it worked. */
  const isActive = async () => (await getZelkCard({ cardId })).data?.isActivated === true;

  // Takes the id of the card that became active, which after a tap may not be the one the screen
  // was opened for. If that card isn't in the cache, the update changes nothing and the step alone
  // shows the success.
  function finish(activeId: string) {
    // Reading the card again takes a while and may fail. Until then, its page would ask to activate it once more.
    dispatch(
      zelkCardServicingApi.util.updateQueryData('getZelkCard', { cardId: activeId }, (card) => {
        card.isActivated = true;
      }),
    );
    setCardId(activeId);
    setStep('activated');
  }

  function refuse(message: string, isOfCode = false) {
    setFailure({ message, isOfCode });
    showErrorBanner(message);
  }

  // Goes back to the tap page, where the refusal has its place and another try can start.
  function refuseTap(message: string) {
    refuse(message);
    setStep('nfc-ready');
  }

  // Problems with reading are thrown and reach handleScanError through scan. Refusals of a tag or
  // by the service go to refuseTap, which shows them on the page instead of in an alert.
  async function readAndActivate() {
    // Focus is looked at after the wait: the member may have left meanwhile, and a scan must not
    // start for a page out of view.
    if (!(await isReaderReady()) || !navigation.isFocused()) return;
    setStep('nfc-scanning');
    void trackObjectClick({ code: CARD_SCAN_STARTED, objectType: 'BUTTON', metadata: { cardId } });
    const tag = await nfcGuardSession(() => cardReader.readTag('Hold your Zelk Card to the back of your phone'));
    // handleScanError recognizes the word "canceled" in this text and ends quietly. Another
    // wording would bring up the alert for a failed scan.
    if (!tag) throw new Error('Scan canceled');
    const activationCode = extractActivationCode(decodeFirstUriRecord(tag));
    if (!activationCode) return refuseTap(FAILED);
    setStep('activating');
    const { data, error } = await activateCardWithCode({ activationCode });
    tapRequest.reset();
    if (isAbortError(error)) return;
    // No data doesn't yet mean failure: if the record says the card is active, it goes on to
    // finish like a normal success.
    if (!data && !(await isActive())) return refuseTap(getErrorMessage(error, FAILED));
    // The activation code came from the tapped card, so the answered id goes first. The current id
    // serves when the answer was lost or named none.
    finish(data?.cardId ?? cardId);
  }

  function handleScanError(failure: unknown) {
    const error = failure instanceof Error ? failure.message : String(failure);
    void trackError({ code: CARD_SCAN_ERROR, metadata: { cardId, error } });
    // The member may have switched to the code form while the scan was open, so the current step
    // is read here, and that form is left in place.
    setStep((current) => (current === 'cvv-input' ? current : 'nfc-ready'));
    // Matches both "canceled" and "cancelled". The event above is tracked for these too, but no
    // alert follows.
    if (/cancell?ed/.test(error)) return;
    console.warn('NFC Scan Error:', error);
    showAlert('Scan Failed', 'Unable to read the card. Please try again or use the "Enter CVC instead" option.');
  }

  // Success is either an accepted submission or a failed one after which the record says the card
  // is active. Otherwise the first failure is thrown on for handleSecurityCodeError to explain.
  async function sendSecurityCode(collector: VaultCollector) {
    const headers = { 'X-Seon-Fingerprint': (await getSeonFingerprint()) ?? '' };
    // The catch comes before the finally, so the record is asked first and the cached cards are
    // marked as outdated after either outcome. When finish follows, its change to the cache
    // bridges the time until they are read again.
    await submitThroughVault(collector, { path: activationPath(cardId), headers })
      .catch(async (failure: unknown) => {
        if (!(await isActive())) throw failure;
      })
      .finally(() => dispatch(zelkCardServicingApi.util.invalidateTags(['cardDetails', 'cards'])));
    void trackObjectInteracted({ code: CARD_SCAN_SUCCESS, objectType: 'BUTTON', metadata: { cardId, method: 'cvv' } });
    finish(cardId);
  }

  // Goes from the most specific case to the least: an identity check that was left, a refusal with
  // a status, and last a failure without one, such as a lost connection.
  function handleSecurityCodeError(failure: unknown) {
    const details = getZelkError(failure);
    if (isAbandonedCheck(details)) {
      return refuse('You didn’t finish the identity check, so your card isn’t active yet.');
    }
    const { status } = details;
    if (status !== undefined) {
      // Only 400 puts the message at the code field. Without a text from the service, 400 gives
      // "Invalid CVC. Please try again." there, while 500 gives the general message as the page's
      // refusal.
      const isWrongCode = status === 400;
      const otherwise = isWrongCode ? 'Invalid CVC. Please try again.' : FAILED;
      return refuse(textOr(serviceError(failure)?.message, otherwise), isWrongCode);
    }
    // Only the message: the error itself may carry the request's headers.
    const error = failure instanceof Error ? failure.message : 'Unknown error';
    console.warn('Card activation error:', error);
    void trackError({ code: CARD_SCAN_ERROR, metadata: { cardId, method: 'cvv', error } });
    // It isn't known whether the code was wrong, but the text asks to check it, so it is shown at
    // the field and goes away once the member edits the code.
    refuse('Failed to activate card. Please check your CVC and try again.', true);
  }

  return {
    cardId,
    step,
    /** What is wrong with the code that was sent. */
    codeError: failure?.isOfCode ? failure.message : undefined,
    /** Why the last try failed otherwise. */
    refusal: failure?.isOfCode ? undefined : failure?.message,
    isLoading: sending.isRunning,
    /** Also once the member has gone back from it. */
    isActivatingByTap: tapRequest.isLoading,
    async scan() {
      if (!isAuthenticated) return askToSignIn();
      if (isScanning.current) return;
      isScanning.current = true;
      setFailure(undefined);
      // handleScanError turns a failure into a normal end, so the next line is still reached.
      // Otherwise isScanning would stay true and block later scans.
      await readAndActivate().catch(handleScanError);
      isScanning.current = false;
    },
    enterSecurityCode() {
      setFailure(undefined);
      setStep('cvv-input');
    },
    /** The member is correcting the code. */
    forgetWrongCode: () => setFailure(undefined),
    // The failure is caught inside the task, so the task ends normally and the message comes from
    // handleSecurityCodeError alone.
    async submitSecurityCode(collector: VaultCollector) {
      if (!isAuthenticated) return askToSignIn();
      setFailure(undefined);
      await sending.run(() => sendSecurityCode(collector).catch(handleSecurityCodeError));
    },
    // Stops the reader along with the reset, as this also serves as Cancel during a scan, which
    // would otherwise keep waiting for a card.
    restart() {
      stopReader();
      setFailure(undefined);
      setStep('nfc-ready');
    },
  };
}
