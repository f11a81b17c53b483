import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { PaymentsEvents } from '@core/constants/analytics-events/payments-events';
import { isUnexpectedCheckoutError } from '@core/features/checkout/errors';
import { useAppDispatch } from '@core/features/store/hooks';
import { thirdPartyCardChallengeVerify, thirdPartyCardFingerprintVerify } from '@core/features/wallet/card-linking';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { ZelkEventType } from '@core/services/analytics/event-types';
import { getUserAgent } from '@core/services/config/network-config';
import { isIOS } from '@core/services/config/platform-facts';
import { checkIsSameErrorCode } from '@core/services/errors/error-checks';
import { checkDevice } from '@platform/three-ds';
import type { DeviceCheck } from '@platform/three-ds/types';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { browserDataOf, CAN_RETRY, type Challenge, readFingerprintAnswer } from './rules';
import { FAILURES, UNCONFIRMED } from './texts';

/** An issuer that says nothing by then asks the member instead. */
const FINGERPRINT_LIMIT_MS = 10_000;

export interface CardToVerify {
  cardId: number;
  /** What the issuer needs; the service gave it with the card. */
  threeDSParams: DeviceCheck;
}

/** The issuer refuses the card or can't tell, or nobody knows since no answer came. */
export type VerificationFailure = 'refused' | 'undecided' | 'unreached';

type Step =
  { name: 'checking' } | { name: 'challenge'; challenge: Challenge } | { name: 'failed'; reason: VerificationFailure };

/** Lets the card's issuer agree before the card joins the wallet: by itself, or after asking the member. */
export function useCardVerification({ cardId, threeDSParams }: CardToVerify, onSuccess: () => void) {
  const dispatch = useAppDispatch();
  const { refetchZelkWallet } = useWallet();
  const showRefusal = useRefusalNotice();
  const { width, height } = useWindowDimensions();
  const [step, setStep] = useState<Step>({ name: 'checking' });
  const [attempt, setAttempt] = useState(0);
  const submittedAttempt = useRef(-1);

  function fail(reason: VerificationFailure) {
    const { title, text } = FAILURES[reason];
    showRefusal(title, text);
    setStep({ name: 'failed', reason });
  }

  /** The card may have joined the wallet all the same, when only the answer was lost. */
  async function settleError(failure: unknown) {
    const { data } = await refetchZelkWallet();
    if (data?.creditCards.some(({ id }) => id === cardId)) onSuccess();
    else if (checkIsSameErrorCode(failure, CAN_RETRY)) fail('undecided');
    else fail(isUnexpectedCheckoutError(failure) ? 'unreached' : 'refused');
  }

  /** The check's own end and its time limit both lead here; only the first counts. */
  const handleFingerprint = useEffectEvent(async (fingerprintStatus: string, ofAttempt: number) => {
    if (submittedAttempt.current === ofAttempt || ofAttempt !== attempt) return;
    submittedAttempt.current = ofAttempt;
    const result = browserDataOf(fingerprintStatus, { isIOS, window: { width, height }, userAgent: getUserAgent() });
    try {
      const word = readFingerprintAnswer(await dispatch(thirdPartyCardFingerprintVerify({ cardId, result })).unwrap());
      if (word.kind === 'failed') fail(word.code === CAN_RETRY ? 'undecided' : 'refused');
      if (word.kind === 'challenge') {
        const code = PaymentsEvents.MASTERCARD_3DS_CHALLENGE_STARTED;
        trackPaymentEvent(ZelkEventType.OBJECT_INTERACTED, { code, metadata: { cardId } });
        showRefusal(UNCONFIRMED.title, UNCONFIRMED.text);
        setStep({ name: 'challenge', challenge: word.challenge });
      }
      if (word.kind !== 'passed') return;
      const metadata = { cardId, ...threeDSParams, fingerprintStatus };
      trackPaymentEvent(ZelkEventType.SUCCESS, { code: PaymentsEvents.MASTERCARD_3DS_FINGERPRINT_SUCCESS, metadata });
      onSuccess();
    } catch (failure) {
      await settleError(failure);
    }
  });

  useEffect(() => {
    const limit = setTimeout(() => void handleFingerprint('TIMEOUT', attempt), FINGERPRINT_LIMIT_MS);
    checkDevice(threeDSParams).then(
      (status) => {
        clearTimeout(limit);
        void handleFingerprint(status, attempt);
      },
      () => void handleFingerprint('UNAVAILABLE', attempt),
    );
    return () => clearTimeout(limit);
  }, [threeDSParams, attempt]);

  return {
    step,
    /** The member has answered on the issuer's page; the service knows what. */
    async finishChallenge() {
      setStep({ name: 'checking' });
      const finished = await dispatch(thirdPartyCardChallengeVerify(cardId));
      if (thirdPartyCardChallengeVerify.fulfilled.match(finished)) onSuccess();
      else await settleError(finished.payload);
    },
    retry() {
      setStep({ name: 'checking' });
      setAttempt((last) => last + 1);
    },
  };
}
