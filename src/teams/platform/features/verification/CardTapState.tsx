import { useCardTapScan } from '@app/teams/platform/features/card-tap/use-card-tap-scan';
import { duringStepUp } from '@core/features/otp/auth-promise';
import { handleStepUpCompletion } from '@core/features/otp/step-up-completion';
import { useAppDispatch } from '@core/features/store/hooks';
import { showErrorBanner } from '@kit/toasts/banners';
import { useEffect, useEffectEvent } from 'react';
import { CardTapLayer } from './parts/CardTapLayer';
import { getSmartCardErrorMessage, useVerifySmartCardMutation } from './smart-card';

interface Props {
  surface: string;
  onVerifySuccess: () => void;
  onCancel: () => void;
}

/** A member who is signed in proves it with their card, over the screen that asked. */
export function CardTapState({ surface, onVerifySuccess, onCancel }: Props) {
  const dispatch = useAppDispatch();
  const [verifySmartCard] = useVerifySmartCardMutation();

  async function verify(activationCode: string): Promise<boolean> {
    const { data, error } = await duringStepUp(verifySmartCard({ activationCode }));
    if (error) {
      showErrorBanner(getSmartCardErrorMessage(error));
      return false;
    }
    if (!data?.accessToken) {
      showErrorBanner('Card could not be verified. Please try again.');
      return false;
    }
    dispatch(handleStepUpCompletion({ accessToken: data.accessToken, idToken: data.idToken ?? '' }));
    return true;
  }

  const scan = useCardTapScan({ surface, verify, onVerified: onVerifySuccess, onExit: onCancel });
  const start = useEffectEvent(() => void scan.startScan());
  useEffect(() => start(), []);

  return <CardTapLayer scan={scan} />;
}
