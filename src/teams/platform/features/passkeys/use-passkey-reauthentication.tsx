import { resolvePasskeyMagicLink } from '@app/teams/platform/features/auth/passkey-magic-link-bridge';
import { initiateMagicLinkStepUp } from '@app/teams/platform/features/magic-link/requests';
import { useMagicLinkEnabled } from '@app/teams/platform/features/magic-link/use-magic-link-enabled';
import { handleSendCodeError } from '@app/teams/platform/features/verification/send-code-error';
import { useMemberProfile } from '@core/features/account/use-member-profile';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { CodeStepSheet } from './CodeStepSheet';
import { type CodeStepAnswer, reauthenticate } from './reauthenticate';
import type { Reauthenticate, TryCode } from './start-with-proof';
import { usePasskeyAuth } from './use-passkey-auth';

/** How a screen lets the member prove it before a passkey is made or deleted. The screen draws `codeStep`. */
export function usePasskeyReauthentication(): {
  askForProof: Reauthenticate;
  codeStep: ReactNode;
} {
  const { navigation, navigateTo } = useZelkNavigation();
  const { email } = useMemberProfile();
  const isMagicLinkEnabled = useMagicLinkEnabled();
  const { authenticate } = usePasskeyAuth();
  const [step, setStep] = useState<{ methods: string[]; tryCode: TryCode }>();
  const settle = useRef<(answer: CodeStepAnswer) => void>(undefined);

  function answer(given: CodeStepAnswer) {
    settle.current?.(given);
    settle.current = undefined;
    setStep(undefined);
  }

  // Whoever waits for an answer must not wait for a screen that has gone.
  useEffect(() => () => settle.current?.(undefined), []);

  function runCodeStep(methods: string[], tryCode: TryCode): Promise<CodeStepAnswer> {
    setStep({ methods, tryCode });
    return new Promise((resolve) => {
      settle.current = resolve;
    });
  }

  return {
    askForProof: (info, tryCode) =>
      reauthenticate(info, {
        email,
        isMagicLinkEnabled,
        async startMagicLink() {
          try {
            return await initiateMagicLinkStepUp();
          } catch (failure) {
            handleSendCodeError(failure);
            throw failure;
          }
        },
        openWaitingScreen: (params) => {
          if (navigation.isFocused()) navigateTo('MagicLinkWaiting', params);
          else resolvePasskeyMagicLink(false);
        },
        authenticateWithPasskey: () => authenticate({ forceReAuth: true }),
        runCodeStep: (methods) => runCodeStep(methods, tryCode),
      }),
    codeStep: step && <CodeStepSheet {...step} onAnswer={answer} />,
  };
}
