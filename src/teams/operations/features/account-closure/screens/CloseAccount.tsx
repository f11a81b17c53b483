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
      text="We show you first what ends with it. Nothing changes until you confirm at the end."
      next="UnenrollRentReporting"
      continueLabel="See what ends"
    >
      <Box gap="between-2xs">
        <Paragraph.Md>Is something in your way? We may be able to mend it.</Paragraph.Md>
        <ButtonLink content="Talk to support" onPress={() => navigateTo('Support')} />
      </Box>
    </ClosureStep>
  );
}
