import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';

/** For a member whose sign-up bonus, one treatment, is still to be used. */
export const SpaCreditBanner = () => (
  <Box
    flexDirection="row"
    alignItems="center"
    gap="between-md"
    p="padding-3xl"
    radius="radius-lg"
    bg="action/background/context-container"
  >
    <Icon token="gift-regular" size="content-md" color="action/foreground/content/on-context-container" />
    <Box flex={1}>
      <Strong.Xxs color="action/foreground/content/on-context-container">Your next treatment is on us</Strong.Xxs>
      <Secondary.Xs color="action/foreground/content/on-context-container">
        It came with your membership. You only pay for extras.
      </Secondary.Xs>
    </Box>
  </Box>
);

/** For a linked member whose gym credit is still to be claimed. */
export function EquinoxCreditBanner() {
  const { isLinked, memberDetails, openCreditSheet } = useEquinoxSignUpState();
  const credit = memberDetails?.availableCredit;
  if (!isLinked || !credit) return null;
  return (
    <Card layout="dense">
      <Box flexDirection="row" alignItems="center" gap="between-md">
        <Box flex={1}>
          <Strong.Xxs>{`You have ${toCurrencyString(credit, { onlyPreserveExistingDecimals: true })} in Equinox credit`}</Strong.Xxs>
          <Secondary.Xs>Add it to your Equinox account to use it at the club.</Secondary.Xs>
        </Box>
        <Button content="Get credit" size="small" color="secondary" onPress={openCreditSheet} />
      </Box>
    </Card>
  );
}
