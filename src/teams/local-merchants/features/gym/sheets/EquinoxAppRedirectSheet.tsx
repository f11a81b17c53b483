import { isBeingConfirmed } from '@core/features/gym/rules';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { BEING_CONFIRMED_COPY } from '@core/features/gym/texts';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useRef } from 'react';
import { openEquinoxDeepLink } from '../class-press';
import { SheetCloseButton } from '../parts/SheetCloseButton';
import type { GymSheetProps } from './GymSheets';

/** For a member of the gym whose membership isn't connected: the class can be booked all the same. */
export function EquinoxAppRedirectSheet({ classLink, onClosed }: GymSheetProps & { classLink: string }) {
  const sheet = useRef<SheetHandle>(null);
  const { connectMembership, isConnecting, hasFailed, memberDetails } = useEquinoxSignUpState();

  function book() {
    sheet.current?.close();
    void openEquinoxDeepLink(classLink);
  }

  function describe() {
    if (hasFailed) {
      return 'We couldn’t check your membership right now. Members can book this class in the Equinox app.';
    }
    const next = isBeingConfirmed(memberDetails)
      ? `${BEING_CONFIRMED_COPY.title}.`
      : 'Connect your membership to see it here, too.';
    return `Equinox classes are booked in the Equinox app. ${next}`;
  }

  return (
    <SheetPartial ref={sheet} index={0} accessibilityLabel="Book in the Equinox app" onClosed={onClosed}>
      <Box gap="between-xl">
        <SheetCloseButton onPress={() => sheet.current?.close()} />
        <Box gap="between-sm">
          <Heading.Md>Book in the Equinox app</Heading.Md>
          <Secondary.Md>{describe()}</Secondary.Md>
        </Box>
        <Box gap="between-sm">
          <Button
            content="Open Equinox"
            rightIcon="arrow-up-right-regular"
            size="large"
            behavior="fill"
            onPress={book}
          />
          <Button
            content="Connect membership"
            color="secondary"
            size="large"
            behavior="fill"
            isLoading={isConnecting}
            onPress={connectMembership}
          />
        </Box>
      </Box>
    </SheetPartial>
  );
}
