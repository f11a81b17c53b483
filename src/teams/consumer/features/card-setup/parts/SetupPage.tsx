import ZelkCardNotFoundScreen from '@app/teams/consumer/features/card-entry/screens/ZelkCardNotFound';
import { Button } from '@kit/controls/buttons/Button';
import { Page, type PageProps } from '@kit/screen/Page';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { ErrorState } from '@kit/screen/states';
import type { SetupStep } from '../use-setup-step';
import { WrapWithGradient } from './WrapWithGradient';

type CardLookUp = Pick<SetupStep, 'isLoadingCard' | 'mayHaveCard' | 'walletError' | 'reloadWallet'>;

/** In place of a card's page, for as long as no card is known. */
export function NoCard({ step }: { step: CardLookUp }) {
  if (step.isLoadingCard) return <ScreenLoading />;
  if (!step.mayHaveCard) return <ZelkCardNotFoundScreen route={{}} />;
  return (
    <Page title="Your card">
      <ErrorState title="We couldn’t load your wallet" onRetry={step.reloadWallet} error={step.walletError} />
    </Page>
  );
}

export const SkipButton = ({ step }: { step: SetupStep }) => (
  <Button content="Skip for now" size="large" behavior="fill" treatment="ghost" onPress={step.skip} />
);

interface Props extends PageProps {
  step: SetupStep;
  /** By default, only while onboarding. */
  hasGradient?: boolean;
}

export function SetupPage({ step, hasGradient: isAsked, ...page }: Props) {
  const hasGradient = isAsked ?? step.isOnboarding;
  if (!step.cardId) return <NoCard step={step} />;
  return (
    <WrapWithGradient isOnboarding={hasGradient} cardProductOrId={step.cardProduct} withView>
      <Page
        {...page}
        leave={step.isOnboarding ? 'close' : undefined}
        isTransparent={hasGradient && step.cardProduct !== undefined}
      />
    </WrapWithGradient>
  );
}
