import { ModalHeader } from '@app/teams/consumer/features/card-entry/parts/ModalHeader';
import { MessagePage } from '@app/teams/platform/parts/MessagePage';
import { Button } from '@kit/controls/buttons/Button';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { Box } from '@kit/styles/Box';
import { SafeArea } from '@kit/surfaces/insets/SafeArea';
import { Paragraph } from '@kit/typography/families';
import { IssuerPage } from '@platform/three-ds';
import { type CardToVerify, useCardVerification } from './use-card-verification';

interface Props {
  card: CardToVerify;
  onSuccess: () => void;
  onClose: () => void;
}

/** Takes the screen while the card's issuer makes sure that the card is the member's. */
export function CardVerification({ card, onSuccess, onClose }: Props) {
  const { step, finishChallenge, retry } = useCardVerification(card, onSuccess);

  if (step.name === 'challenge') {
    return (
      <Box flex={1} bg="element/background/surface" testID="card-challenge">
        <SafeArea>
          <ModalHeader title="Confirm with your card’s issuer" onClose={onClose} />
          <IssuerPage {...step.challenge} onEnd={() => void finishChallenge()} />
        </SafeArea>
      </Box>
    );
  }
  if (step.name === 'failed') {
    return (
      <MessagePage
        icon="warning-circle-regular"
        title={step.canRetry ? 'Your card’s issuer didn’t answer' : 'Your card’s issuer said no'}
        text={
          step.canRetry
            ? 'Your card wasn’t added. You can try again now.'
            : 'Your card wasn’t added. Use another card, or ask the number on the back of this one.'
        }
      >
        {step.canRetry && <Button content="Try again" size="large" behavior="fill" onPress={retry} />}
        <Button content="Use another card" color="secondary" size="large" behavior="fill" onPress={onClose} />
      </MessagePage>
    );
  }
  return (
    <Box
      flex={1}
      alignItems="center"
      justifyContent="center"
      gap="between-xl"
      bg="element/background/section"
      role="status"
      testID="card-checking"
    >
      <ActivityIndicator size="large" />
      <Paragraph.Md color="element/foreground/content/on-surface-alternate">
        Checking with your card’s issuer
      </Paragraph.Md>
    </Box>
  );
}
