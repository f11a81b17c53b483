import { trackWebRegistration } from '@app/teams/platform/features/web-sign-up/events';
import { openSignUpOutside, useWebSignUp } from '@app/teams/platform/features/web-sign-up/use-web-sign-up';
import { WebRegistrationStep } from '@core/constants/analytics-events/sign-in-events';
import type { SuccessParams } from '../success-target';
import { FootLink } from './FootLink';

interface Props {
  successParams?: SuccessParams;
  /** The sign-up was closed before its end. */
  onClosed?: () => void;
}

/** The way in for whoever has no account yet. */
export function JoinLink({ successParams, onClosed }: Props) {
  const openSignUp = useWebSignUp({
    successParams,
    onClosed: () => {
      trackWebRegistration(WebRegistrationStep.BrowserClosed);
      onClosed?.();
    },
    onFallback: (options) => {
      trackWebRegistration(WebRegistrationStep.SignupFallback);
      openSignUpOutside(options);
    },
  });

  function join() {
    trackWebRegistration(WebRegistrationStep.SignupInitiated);
    void openSignUp();
  }

  return <FootLink question="New to Zelk?" answer="Create an account" onPress={join} />;
}
