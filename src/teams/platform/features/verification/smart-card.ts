/*
 * Submits the activation code of a tapped card in one of two ways and words what can go wrong. A
 * signed-in member goes through the store's mutation, which sends their authorization; during a
 * sign-in a plain request goes to the public address without it and carries the action address as
 * well. Both yield a token set.
 */
import { coreFetcher } from '@app/teams/platform/features/network/fetcher';
import type { TokenSet } from '@core/features/auth/types';
import { serviceError, textOr } from '@core/services/errors/http-failure';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

/**
 * Keyed by the service's error code. A text found here takes precedence over the message that came
 * with the failure.
 */
const MESSAGES: Readonly<Record<string, string>> = {
  SMART_CARD_REJECTED: 'This card could not be verified. Please try again or use another method.',
  SMART_CARD_UNAVAILABLE: 'Card tap is temporarily unavailable. Please use another verification method.',
  INVALID_ACTIVATION_CODE: 'The card session has expired. Please tap your card again.',
};

export const CARD_FAILED = 'Card verification failed. Please try again.';

const smartCardApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** A signed-in member proves it with a tap of their card. */
    verifySmartCard: build.mutation<TokenSet, { activationCode: string }>({
      query: ({ activationCode }) => ({
        method: 'put',
        url: '/auth/smart-card',
        svc: Svc.Identity,
        auth: true,
        fingerprint: true,
        body: { activationCode },
      }),
    }),
  }),
});

export const { useVerifySmartCardMutation } = smartCardApi;

/** The same during a sign-in, which the action address names. */
export async function verifyPublicSmartCard(tap: { actionUrl: string; activationCode: string }): Promise<TokenSet> {
  console.log('[SmartCard] Submitting activation code to identity-svc');
  const { data } = await coreFetcher.put<TokenSet>({
    url: '/public/auth/smart-card',
    auth: false,
    fingerprint: true,
    body: { activationCode: tap.activationCode, actionUrl: tap.actionUrl },
  });
  return data;
}

export function getSmartCardErrorMessage(error: unknown): string {
  // A failure that can't be read as a service error leaves both values undefined, so no lookup
  // takes place.
  const { code, message } = serviceError(error) ?? {};
  // Checking own keys keeps a code such as `toString` from finding something inherited from the
  // object's prototype.
  if (typeof code === 'string' && Object.hasOwn(MESSAGES, code)) return MESSAGES[code] ?? CARD_FAILED;
  return textOr(message, CARD_FAILED);
}
