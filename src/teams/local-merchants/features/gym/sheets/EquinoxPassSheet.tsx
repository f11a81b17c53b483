import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { useUser } from '@core/features/user/use-user';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useRef } from 'react';
import { MembershipPass, useFutureStart, useMembershipStatusText } from '../parts/MembershipPass';
import { SheetCloseButton } from '../parts/SheetCloseButton';
import type { GymSheetProps } from './GymSheets';

/** The card to show at a club's front desk. */
export function EquinoxPassSheet({ onClosed }: GymSheetProps) {
  const sheet = useRef<SheetHandle>(null);
  const { fullName } = useUser();
  const info = useEquinoxSignUpState().memberDetails?.equinoxMembershipInfo;
  const status = useMembershipStatusText(info);
  const start = useFutureStart(info);

  function describe() {
    if (info?.membershipStatus === 'FROZEN') {
      return 'Your membership is frozen. Unfreeze it at Equinox before your next visit.';
    }
    return start
      ? `Your membership starts on ${start}. From then on, show this card at the front desk.`
      : 'Show this card at the front desk of any club in your plan.';
  }

  return (
    <SheetPartial ref={sheet} index={0} accessibilityLabel="Check in" onClosed={onClosed}>
      <Box gap="between-lg">
        <SheetCloseButton onPress={() => sheet.current?.close()} />
        <Box gap="between-2xs">
          <Heading.Md>Check in</Heading.Md>
          <Secondary.Md>{describe()}</Secondary.Md>
        </Box>
        <MembershipPass status={status} info={info} holder={fullName} />
      </Box>
    </SheetPartial>
  );
}
