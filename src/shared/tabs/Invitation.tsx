import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

interface Props {
  title: string;
  text: string;
}

/** What somebody sees who is not signed in: what they would get, and the way there. */
export function Invitation({ title, text }: Props) {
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
      <Button content="Sign in" size="large" behavior="fill" onPress={askToSignIn} />
    </Box>
  );
}
