import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';
import { ClosureStep } from '../parts/ClosureStep';

export default function CloseAccount() {
  const { navigateTo } = useZelkNavigation();
  return (
    <ClosureStep
      testID="close-account"
      title="Close your account?"
      text="First, we’ll walk you through what you’ll lose. Nothing changes until you confirm."
      next="UnenrollRentReporting"
      continueLabel="Review what changes"
    >
      <Box gap="between-2xs">
        <Paragraph.Md>Having a problem? We may be able to help.</Paragraph.Md>
        <ButtonLink content="Talk to support" onPress={() => navigateTo('Support')} />
      </Box>
    </ClosureStep>
  );
}
