import { useTask } from '@app/shared/tasks/use-task';
import { EQUINOX_LINK_URL, EQUINOX_MEMBERSHIP_URL } from '@core/features/gym/constants';
import { formatMembershipTerm } from '@core/features/gym/dates';
import { useUnlinkMemberMutation } from '@core/features/gym/requests';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import type { EquinoxMemberDetails } from '@core/features/gym/types';
import { getErrorMessage, isAbortError } from '@core/services/errors/error-checks';
import { openLink } from '@core/services/links/open-link';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ErrorText } from '@kit/screen/ErrorText';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Body, Heading } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import { type Ref, useImperativeHandle, useState } from 'react';
import { useMembershipStatusText } from '../parts/MembershipPass';
import { SheetCloseButton } from '../parts/SheetCloseButton';
import { TermsLinks } from '../parts/TermsLinks';

type MembershipInfo = EquinoxMemberDetails['equinoxMembershipInfo'];

export const DetailItem = ({ label, value }: { label: string; value: string }) => (
  <Box gap="between-3xs">
    <Body.Md color="action/foreground/content/secondary">{label}</Body.Md>
    <Heading.Xs isHeading={false}>{value}</Heading.Xs>
  </Box>
);

export function MembershipDetails({ membershipInfo }: { membershipInfo?: MembershipInfo }) {
  const { facilityName, planName, membershipStartDate, membershipEndDate } = membershipInfo ?? {};
  const items = [
    ['Home club', facilityName],
    ['Membership', planName],
    ['Term', formatMembershipTerm(membershipStartDate, membershipEndDate)],
  ].flatMap(([label, value]) => (label && value ? <DetailItem key={label} label={label} value={value} /> : []));
  return items.length > 0 ? <Box gap="between-md">{items}</Box> : null;
}

const MembershipHeader = ({ info }: { info: MembershipInfo }) => (
  <Box flexDirection="row" alignItems="center" gap="between-md">
    {!useIsWidestText() && <Thumbnail icon="logo-equinox-regular" size="lg" />}
    <Box flex={1}>
      <Heading.Md>Your Equinox membership</Heading.Md>
      <Secondary.Sm>{useMembershipStatusText(info)}</Secondary.Sm>
    </Box>
  </Box>
);

const LinkedEmailSection = ({ email }: { email: string }) => (
  <Box gap="between-3xs" p="padding-3xl" radius="radius-lg" bg="element/background/container">
    <Secondary.Sm>Connected account</Secondary.Sm>
    <Heading.Xxs isHeading={false} mask>
      {email}
    </Heading.Xxs>
  </Box>
);

const OptionsMenu = ({ onUpdateAccount }: { onUpdateAccount: () => void }) => (
  <RowGroup>
    <LinkRow
      icon="user-circle-regular"
      title="Manage at Equinox"
      note="Freeze, change or cancel your plan"
      isExternal
      onPress={() => void openLink(EQUINOX_MEMBERSHIP_URL)}
    />
    <LinkRow
      icon="link-simple-regular"
      title="Change connected account"
      note="Use another account or disconnect this one"
      onPress={onUpdateAccount}
    />
  </RowGroup>
);

/** Lets go of the linked account, or leads to the partner to change it there. */
function LinkedAccountOptions({ onUnlink }: { onUnlink: () => void }) {
  const { readAgain } = useEquinoxSignUpState();
  const [unlink] = useUnlinkMemberMutation();
  const disconnecting = useTask();
  const [refusal, setRefusal] = useState<string>();

  async function disconnect() {
    setRefusal(undefined);
    const { error } = await unlink();
    if (isAbortError(error)) return;
    // Only the response may have been lost.
    const details = error && (await readAgain());
    if (error && (!details || details.linkStatus === 'USER_LINKED')) {
      const title = getErrorMessage(error, 'We couldn’t disconnect your membership.');
      setRefusal(title);
      return showToast({ title, type: 'negative' });
    }
    onUnlink();
    showToast({ title: 'Your Equinox membership is disconnected', type: 'positive' });
  }

  return (
    <Box gap="between-xl">
      <Box gap="between-sm">
        <Heading.Md>Change connected account</Heading.Md>
        <Secondary.Md>
          To use another Equinox account, change its email at Equinox to match your Zelk email. If you disconnect, your
          gym membership stays as it is, but you’ll lose its Zelk benefits.
        </Secondary.Md>
      </Box>
      <Box gap="between-sm">
        <Button
          content="Go to Equinox"
          rightIcon="arrow-up-right-regular"
          size="large"
          behavior="fill"
          onPress={() => void openLink(EQUINOX_LINK_URL)}
        />
        <ErrorText isTriedAgain={disconnecting.isRunning}>{refusal}</ErrorText>
        <Button
          content="Disconnect"
          color="destructive"
          size="large"
          behavior="fill"
          isLoading={disconnecting.isRunning}
          onPress={() => void disconnecting.run(disconnect)}
        />
      </Box>
    </Box>
  );
}

const UpdateLinkedAccountSheet = ({ ref, onUnlink }: { ref: Ref<SheetHandle>; onUnlink: () => void }) => (
  <SheetPartial ref={ref} accessibilityLabel="Change connected account">
    <LinkedAccountOptions onUnlink={onUnlink} />
  </SheetPartial>
);

interface Props {
  ref?: Ref<{ open(): void }>;
  accountInfo: { memberDetails: EquinoxMemberDetails } | null;
  onUnlink: () => void;
}

export function EquinoxManageAccountSheet({ ref, accountInfo, onUnlink }: Props) {
  const manage = useZelkSheet();
  const update = useZelkSheet();
  useImperativeHandle(ref, () => ({ open: manage.open }), [manage]);
  const { equinoxMembershipInfo: info, email } = accountInfo?.memberDetails ?? {};

  function unlinked() {
    update.close();
    manage.close();
    onUnlink();
  }

  return (
    <>
      <SheetPartial ref={manage.ref} accessibilityLabel="Your Equinox membership">
        <Box gap="between-xl">
          <SheetCloseButton onPress={manage.close} />
          <MembershipHeader info={info} />
          <MembershipDetails membershipInfo={info} />
          {email && <LinkedEmailSection email={email} />}
          <OptionsMenu onUpdateAccount={update.open} />
          <TermsLinks />
        </Box>
      </SheetPartial>
      <UpdateLinkedAccountSheet ref={update.ref} onUnlink={unlinked} />
    </>
  );
}
