import { TextWithLinks } from '@app/shared/notices/TextWithLinks';
import { CardFace } from '@app/teams/consumer/features/card-selector/parts/CardFace';
import { CardApplicationEvents, trackButtonClick } from '@core/features/zelk-card/application-events';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button, type MainButtonProps } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { HeaderAction } from '@kit/screen/PageHeader';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import { PaginationBullets } from '../../../parts/PaginationBullets';
import { useApplication, useStageContent } from '../ApplicationProvider';
import { cardArtOf, previousStageOf } from '../rules';

export function ApplicationToolbarCardArt() {
  const { createApplicationData, products } = useApplication();
  const imageUrl = cardArtOf(createApplicationData, products);
  return imageUrl ? (
    <HeaderAction>
      <CardFace imageUrl={imageUrl} width={50.4} />
    </HeaderAction>
  ) : null;
}

const Terms = ({ children }: { children?: string | null }) =>
  children ? (
    <TextWithLinks TextComponent={Secondary.Xs} textProps={{ style: { textAlign: 'center' } }}>
      {children}
    </TextWithLinks>
  ) : null;

/** The stage's main button, under the reason why its last press failed. */
export function StageButton({ error, ...button }: Partial<MainButtonProps> & { error?: string }) {
  const content = useStageContent()?.primaryCta ?? 'Continue';
  return (
    <>
      <ErrorText isTriedAgain={button.isLoading}>{error}</ErrorText>
      <Button content={content} size="large" behavior="fill" {...button} />
    </>
  );
}

interface Props {
  /** The stage's buttons. */
  actionRail?: ReactNode;
  /** For what a stage keeps when the member goes back to the previous one. */
  beforeBack?: () => void;
  /** Replaces going to the previous stage. */
  onBack?: () => void;
  /** Closes a stage that has none before it. By default the member returns to the screen before the application. */
  onClose?: () => void;
  /** Holds the member on the stage while a request decides where they go next. */
  isBusy?: boolean;
  children: ReactNode;
}

/** The frame of a stage. Its arrow, the system's Back and the back swipe all lead to the previous stage. */
export function ApplicationStageBase({ actionRail, beforeBack, onBack, onClose, isBusy, children }: Props) {
  const { currentStage, setStage, createApplicationData, products } = useApplication();
  const content = useStageContent();
  const goToScreenBefore = useNavigationGoBack();
  const previous = previousStageOf(currentStage, createApplicationData, products);
  const canGoBack = onBack !== undefined || previous !== undefined;

  function goBack() {
    if (isBusy) return;
    trackButtonClick(CardApplicationEvents.CARD_APPLICATION_NAVIGATION);
    beforeBack?.();
    if (onBack) onBack();
    else setStage(previous);
  }
  const leave = canGoBack ? goBack : onClose;
  useStepBack(leave !== undefined, () => leave?.());

  return (
    <PageFrame
      testID="card-application"
      title={content?.stepLabel ?? undefined}
      leave={canGoBack ? 'back' : 'close'}
      onLeave={leave ?? goToScreenBefore}
      // The stages after the steps show the card itself.
      action={content?.step ? <ApplicationToolbarCardArt /> : undefined}
      footerNote={actionRail && <Terms>{content?.termsAboveCta}</Terms>}
      footer={
        actionRail && (
          <>
            {actionRail}
            <Terms>{content?.termsBelowCta}</Terms>
          </>
        )
      }
    >
      {children}
    </PageFrame>
  );
}

/** The stage's scrolling body, under its step and title. */
export function ApplicationStageContent({ children }: { children?: ReactNode }) {
  const count = useApplication().stages?.filter(({ step }) => step).length ?? 0;
  const { step, title, body } = useStageContent() ?? {};
  return (
    <>
      {step ? (
        <Box pb="padding-xl">
          <PaginationBullets count={count} activeIndex={step - 1} />
        </Box>
      ) : null}
      <PageContent heading={title} description={body}>
        {children}
      </PageContent>
    </>
  );
}
