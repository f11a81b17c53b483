import { Icon } from '@kit/icons/Icon';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';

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
