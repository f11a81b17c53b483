import { useStepBack } from '@core/services/navigation/use-step-back';
import { Button } from '@kit/controls/buttons/Button';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { MessagePage } from '@kit/screen/MessagePage';
import { PageStart } from '@kit/screen/PageStart';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { SafeArea } from '@kit/surfaces/insets/SafeArea';
import { IssuerPage } from '@platform/three-ds/IssuerPage';
import { ModalHeader } from './ModalHeader';
import { FAILURES } from './texts';
import { type CardToVerify, useCardVerification } from './use-card-verification';

interface Props {
  card: CardToVerify;
  onSuccess: () => void;
  onClose: () => void;
  onUseAnother: () => void;
}

/** Takes the screen while the card's issuer makes sure that the card is the member's. */
export function CardVerification({ card, onSuccess, onClose, onUseAnother }: Props) {
  const { step, finishChallenge, retry } = useCardVerification(card, onSuccess);
  useStepBack(step.name !== 'checking', onClose);

  if (step.name === 'challenge') {
    return (
      <Box flex={1} bg="element/background/surface" testID="card-challenge">
        <SafeArea>
          <PageStart>
            <ModalHeader title="Confirm with your card issuer" onClose={onClose} />
            <IssuerPage {...step.challenge} onEnd={() => void finishChallenge()} />
          </PageStart>
        </SafeArea>
      </Box>
    );
  }
  if (step.name === 'failed') {
    return (
      <MessagePage icon="warning-circle-regular" {...FAILURES[step.reason]}>
        {step.reason !== 'refused' && <Button content="Try again" size="large" behavior="fill" onPress={retry} />}
        <Button content="Use another card" color="secondary" size="large" behavior="fill" onPress={onUseAnother} />
      </MessagePage>
    );
  }
  return (
    <Box
      flex={1}
      alignItems="center"
      justifyContent="center"
      gap="between-xl"
      px="padding-3xl"
      bg="element/background/section"
      role="status"
      testID="card-checking"
    >
      <PageStart>
        <ActivityIndicator size="large" />
        <Secondary.Md style={{ textAlign: 'center' }}>Checking with your card issuer</Secondary.Md>
      </PageStart>
    </Box>
  );
}
