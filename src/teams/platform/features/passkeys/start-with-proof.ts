import type { ReauthInfo, ReauthResult } from '@app/teams/platform/features/auth/reauth-result';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import { showErrorBanner } from '@kit/toasts/banners';
import type { OtpProof, ReauthDemand } from './types';

/** Starts with a one-time code, and rejects when it doesn't hold. */
export type TryCode = (proof: OtpProof) => Promise<void>;

/** Asks the member for a fresh proof; nothing when they give up. A code can be tried while they can still correct it. */
export type Reauthenticate = (info: ReauthInfo, tryCode: TryCode) => Promise<ReauthResult>;

/** The three ways to start something that the identity server does only for the member in person. */
interface Starts<Started> {
  withCookie: () => Promise<(Started & { needsReauth: false }) | ReauthDemand>;
  withOtp: (proof: OtpProof) => Promise<Started>;
  withSmartCard: (activationCode: string) => Promise<Started>;
}

export const isPasskeyReauthCompleted = (result: ReauthResult): boolean =>
  result !== undefined && 'reauthMethod' in result && result.reauthMethod === 'passkey';

export const isCardTapActivationResult = (result: ReauthResult): result is { activationCode: string } =>
  result !== undefined && 'activationCode' in result;

const isOtpProof = (result: ReauthResult): result is OtpProof => result !== undefined && 'vsid' in result;

/** Of a card that isn't right, or a passkey too many, the member hears more than that nothing came of it. */
function tellWhy(failure: unknown): never {
  const reason = getErrorMessage(failure);
  if (reason) showErrorBanner(reason);
  throw failure;
}

async function start<Started extends object>(
  { withCookie, withOtp, withSmartCard }: Starts<Started>,
  reauthenticate: Reauthenticate,
): Promise<Started | undefined> {
  const first = await withCookie();
  if (!first.needsReauth) return first;

  let withCode: Promise<Started> | undefined;
  const proof = await reauthenticate(first.reauthInfo, async (code) => {
    withCode = withOtp(code);
    // No other code helps with a passkey that was deleted on another device.
    await withCode.catch((failure) => {
      if (!isNotFound(failure)) throw failure;
    });
  });
  if (!proof) return undefined;
  if (isCardTapActivationResult(proof)) return withSmartCard(proof.activationCode);
  if (isOtpProof(proof)) return withCode ?? withOtp(proof);
  // A passkey or a link has made the sign-in itself fresh.
  const second = await withCookie();
  if (second.needsReauth) throw new Error('The identity server asks for another proof after a fresh one');
  return second;
}

/** Starts with the present sign-in; when the server wants a fresh proof, once more with the one that the member gives. */
export const startWithProof = <Started extends object>(starts: Starts<Started>, reauthenticate: Reauthenticate) =>
  start(starts, reauthenticate).catch(tellWhy);
