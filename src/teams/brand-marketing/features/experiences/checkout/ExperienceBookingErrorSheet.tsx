import { Button } from '@kit/controls/buttons/Button';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { createStackedHandle } from '@kit/sheets/stacked-handle';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

const TITLE = 'Spots no longer available';
const TEXT =
  'Unfortunately the spots you attempted to purchase are no longer available. These are offered in a limited quantity on a first-come, first-served basis. We can notify you if more come available. No points have been redeemed from your account.';

const sheet = createStackedHandle<SheetHandle>();

/** Both do nothing while the sheet isn't mounted. */
export const openExperienceBookingErrorSheet = () => sheet.current?.open();
export const closeExperienceBookingErrorSheet = () => sheet.current?.close();

/** Somebody else was faster. */
export function ExperienceBookingErrorSheet() {
  const goBack = useGoBack();

  function leave() {
    closeExperienceBookingErrorSheet();
    goBack();
  }

  return (
    <SheetPartial ref={sheet.ref} accessibilityLabel={TITLE}>
      <Box gap="between-sm">
        <Heading.Md>{TITLE}</Heading.Md>
        <Secondary.Md>{TEXT}</Secondary.Md>
        <Box pt="padding-3xl">
          <Button content="Go back" size="large" behavior="fill" onPress={leave} />
        </Box>
      </Box>
    </SheetPartial>
  );
}
