import { ML_EMAIL_METHOD, SC_METHOD, withoutMagicLink } from '@app/teams/platform/features/auth/method-choices';
import {
  awaitPasskeyMagicLink,
  resolvePasskeyMagicLink,
} from '@app/teams/platform/features/auth/passkey-magic-link-bridge';
import type { ReauthInfo, ReauthResult } from '@app/teams/platform/features/auth/reauth-result';
import type { MagicLinkAddresses } from '@app/teams/platform/features/magic-link/requests';
import { AuthMethod } from '@core/features/auth/types';
import { trackEvent } from '@core/services/analytics/session-analytics';

const PASSKEY_METHOD = 'pkey';

/** The code step asks for a one-time code or a tap of the card; of the link it only says that the member wants it. */
const BY_CODE_STEP: string[] = [AuthMethod.SMS, AuthMethod.EMAIL, AuthMethod.VOICE, SC_METHOD];
export const isCodeMethod = (method: string) => BY_CODE_STEP.includes(method);
export const isMagicLink = (method: string) => method === ML_EMAIL_METHOD;

/** What the member answers in the code step: a proof, a wish for the link, or nothing. */
export type CodeStepAnswer = { vsid: string; otp: string } | { activationCode: string } | 'magic-link' | undefined;

/** What a re-authentication needs of the screen that runs it. */
export interface ReauthTools {
  email: string;
  isMagicLinkEnabled: boolean;
  startMagicLink: () => Promise<MagicLinkAddresses>;
  openWaitingScreen: (params: Record<string, string>) => void;
  authenticateWithPasskey: () => Promise<boolean>;
  runCodeStep: (methods: string[]) => Promise<CodeStepAnswer>;
}

async function reauthenticateByLink(tools: ReauthTools): Promise<ReauthResult> {
  try {
    void trackEvent('AUTH: Passkey re-auth: magic-link initiated');
    const addresses = await tools.startMagicLink();
    const answer = awaitPasskeyMagicLink();
    tools.openWaitingScreen({ flow: 'passkey-reauth', email: tools.email, ...addresses });
    if (!(await answer)) {
      console.log('[Passkey] Magic-link re-auth cancelled by user');
      return undefined;
    }
    void trackEvent('AUTH: Passkey re-auth: magic-link completed');
    return { reauthMethod: 'magic-link' };
  } catch (failure) {
    resolvePasskeyMagicLink(false);
    console.log('[Passkey] Magic-link re-auth failed', failure);
    return undefined;
  }
}

const methodsOf = ({ alternativeLoginMethods = [], currentLoginMethod }: ReauthInfo) =>
  alternativeLoginMethods.length > 0 ? alternativeLoginMethods : [currentLoginMethod ?? AuthMethod.SMS];

/** The member may change to the link there, and come back when it led to nothing. */
async function reauthenticateByCode(methods: string[], tools: ReauthTools): Promise<ReauthResult> {
  for (;;) {
    const answer = await tools.runCodeStep(methods);
    if (answer !== 'magic-link') return answer;
    const byLink = await reauthenticateByLink(tools);
    if (byLink) return byLink;
  }
}

/** Lets the member prove it by the first way that the identity server names, and by the others if that comes to nothing. */
export async function reauthenticate(info: ReauthInfo, tools: ReauthTools): Promise<ReauthResult> {
  const named = methodsOf(info);
  const methods = tools.isMagicLinkEnabled ? named : withoutMagicLink(named);
  const [first = AuthMethod.SMS, ...others] = methods;
  const left = [...others.filter(isCodeMethod), ...others.filter(isMagicLink)];

  if (isMagicLink(first)) {
    const byLink = await reauthenticateByLink(tools);
    if (byLink || !others.some(isCodeMethod)) return byLink;
    return reauthenticateByCode(left, tools);
  }
  if (first !== PASSKEY_METHOD) return reauthenticateByCode(methods, tools);

  const isProven = await tools.authenticateWithPasskey().catch((failure) => {
    console.log('[Passkey] Passkey re-auth failed, falling back to OTP', failure);
    return false;
  });
  if (isProven) return { reauthMethod: 'passkey' };
  return reauthenticateByCode(others.some(isCodeMethod) ? left : methods, tools);
}
