import type { SuccessParams } from '@app/teams/platform/features/sign-in/success-target';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

interface Props {
  title: string;
  text: string;
  /** The screen to open after signing in. Home by default. */
  successParams?: SuccessParams;
}

/** What somebody sees who is not signed in: what they would get, and the way there. */
export function Invitation({ title, text, successParams }: Props) {
  const { navigateTo } = useZelkNavigation();
  return (
    <Box
      testID="invitation"
      bg="element/background/surface"
      borderWidth="stroke-xs"
      borderColor="element/foreground/contour/divider"
      radius="radius-lg"
      p="padding-5xl"
      gap="between-xl"
    >
      <Box gap="between-xs">
        <Heading.Md>{title}</Heading.Md>
        <Secondary.Md>{text}</Secondary.Md>
      </Box>
      <Button
        content="Sign in"
        size="large"
        behavior="fill"
        onPress={() => navigateTo('LoginPrompt', successParams && { successParams })}
      />
    </Box>
  );
}
