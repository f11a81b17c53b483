import { useGetClosureSummaryQuery } from '@core/features/account/requests';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Page } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';
import { ClosureStep } from '../parts/ClosureStep';

function SupportLink() {
  const { navigateTo } = useZelkNavigation();
  return (
    <Box gap="between-2xs">
      <Paragraph.Md>Having a problem? We may be able to help.</Paragraph.Md>
      <ButtonLink content="Talk to support" onPress={() => navigateTo('Support')} />
    </Box>
  );
}

export default function CloseAccount() {
  const { data } = useGetClosureSummaryQuery(undefined, { refetchOnMountOrArgChange: true });
  if (data?.requestedAt) {
    return (
      <Page
        key="closing"
        testID="account-closing"
        heading="Your account is being closed"
        description="We got your request. We’ll email you when your account is closed."
      >
        <SupportLink />
      </Page>
    );
  }
  return (
    <ClosureStep
      testID="close-account"
      title="Close your account?"
      text="First, we’ll walk you through what you’ll lose. Nothing changes until you confirm."
      next="UnenrollRentReporting"
      continueLabel="Review what changes"
    >
      <SupportLink />
    </ClosureStep>
  );
}
