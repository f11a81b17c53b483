import { trackPaymentEvent } from '@app/teams/payments/features/analytics/track-payment-event';
import { PaymentsEvents } from '@core/constants/analytics-events/payments-events';
import { useAppDispatch } from '@core/features/store/hooks';
import { ZelkEventType } from '@core/services/analytics/event-types';
import { getUserAgent } from '@core/services/config/network-config';
import { isIOS } from '@core/services/config/platform-facts';
import { checkIsSameErrorCode } from '@core/services/errors/error-checks';
import { thirdPartyCardChallengeVerify, thirdPartyCardFingerprintVerify } from '@core/services-query/card-linking';
import { checkDevice } from '@platform/three-ds';
import type { DeviceCheck } from '@platform/three-ds/types';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { browserDataOf, CAN_RETRY, type Challenge, readFingerprintAnswer } from './rules';

/** An issuer that says nothing by then asks the member instead. */
const FINGERPRINT_LIMIT_MS = 10_000;

export interface CardToVerify {
  cardId: number;
  /** What the issuer needs; the service gave it with the card. */
  threeDSParams: DeviceCheck;
}

type Step = { name: 'checking' } | { name: 'challenge'; challenge: Challenge } | { name: 'failed'; canRetry: boolean };

/** Lets the card's issuer agree before the card joins the wallet: by itself, or after asking the member. */
export function useCardVerification({ cardId, threeDSParams }: CardToVerify, onSuccess: () => void) {
  const dispatch = useAppDispatch();
  const { width, height } = useWindowDimensions();
  const [step, setStep] = useState<Step>({ name: 'checking' });
  const [attempt, setAttempt] = useState(0);
  const submittedAttempt = useRef(-1);

  const fail = (failure: unknown) => setStep({ name: 'failed', canRetry: checkIsSameErrorCode(failure, CAN_RETRY) });

  /** The check's own end and its time limit both lead here; only the first counts. */
  const handleFingerprint = useEffectEvent(async (fingerprintStatus: string, ofAttempt: number) => {
    if (submittedAttempt.current === ofAttempt || ofAttempt !== attempt) return;
    submittedAttempt.current = ofAttempt;
    const result = browserDataOf(fingerprintStatus, { isIOS, window: { width, height }, userAgent: getUserAgent() });
    try {
      const word = readFingerprintAnswer(await dispatch(thirdPartyCardFingerprintVerify({ cardId, result })).unwrap());
      if (word.kind === 'failed') fail({ code: word.code });
      if (word.kind === 'challenge') {
        const code = PaymentsEvents.MASTERCARD_3DS_CHALLENGE_STARTED;
        trackPaymentEvent(ZelkEventType.OBJECT_INTERACTED, { code, metadata: { cardId } });
        setStep({ name: 'challenge', challenge: word.challenge });
      }
      if (word.kind !== 'passed') return;
      const metadata = { cardId, ...threeDSParams, fingerprintStatus };
      trackPaymentEvent(ZelkEventType.SUCCESS, { code: PaymentsEvents.MASTERCARD_3DS_FINGERPRINT_SUCCESS, metadata });
      onSuccess();
    } catch (failure) {
      fail(failure);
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
      else fail(finished.payload);
    },
    retry() {
      setStep({ name: 'checking' });
      setAttempt((last) => last + 1);
    },
  };
}
