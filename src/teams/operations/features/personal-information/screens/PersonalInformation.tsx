import { useMemberProfile } from '@core/features/account/use-member-profile';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate, toPastDay } from '@core/services/time/calendar-date';
import { useAppState } from '@core/services/utilities/use-app-state';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { showToast } from '@kit/toasts/show-toast';
import { copyText } from '@platform/clipboard';
import { useEffect, useEffectEvent } from 'react';
import { AccountDisclosureSheet } from '../parts/AccountDisclosureSheet';
import { FactRow } from '../parts/FactRow';
import { PhoneDisclosureSheet } from '../parts/PhoneDisclosureSheet';

const DAY = 'MMMM D, YYYY';

export default function PersonalInformationScreen() {
  const member = useMemberProfile();
  const { loyaltyUser } = useLoyaltyUser();
  const { navigateTo } = useZelkNavigation();
  const phoneSheet = useZelkSheet();
  const accountSheet = useZelkSheet();

  // The phone number is changed on the web site, while this page waits for the member's return.
  const { isAppFocused } = useAppState();
  const readAgain = useEffectEvent(() => {
    if (member.email !== '') void member.retry();
  });
  useEffect(() => {
    if (isAppFocused) readAgain();
  }, [isAppFocused]);

  async function copy(name: string, value: string) {
    const isCopied = await copyText(value).then(
      () => true,
      () => false,
    );
    const [title, type] = isCopied ? [`${name} copied`, 'positive'] : [`${name} wasn’t copied`, 'negative'];
    showToast({ title, type, animationType: 'TOP' });
  }

  function openSupport() {
    accountSheet.close();
    navigateTo('Support');
  }

  const isWaiting = member.isLoadingUser && member.email === '';
  return (
    <Page testID="personal-information" heading="Personal information" onRefresh={member.retry}>
      {isWaiting ? (
        <LoadingRowGroup count={4} />
      ) : (
        <>
          <RowGroup
            title="You"
            action={
              <ButtonLink
                content="Something wrong?"
                size="small"
                onPress={accountSheet.open}
                style={{ alignSelf: 'center' }}
              />
            }
          >
            <FactRow name="Name" value={member.fullName || member.name} />
            <FactRow name="Date of birth" value={member.dateOfBirth && formatCalendarDate(member.dateOfBirth, DAY)} />
          </RowGroup>
          {member.hasFailed ? (
            <ErrorState
              title="We couldn’t load your contact info"
              onRetry={() => void member.retry()}
              error={member.error}
            />
          ) : (
            <RowGroup title="Contact info">
              <FactRow
                name="Email"
                value={member.email}
                onCopy={() => void copy('Email', member.email)}
                onChange={() => navigateTo('EnterNewEmail')}
              />
              <FactRow
                name="Phone number"
                value={formatPhoneNumberIntl(member.phoneNumber)}
                onCopy={() => void copy('Phone number', member.phoneNumber)}
                onChange={phoneSheet.open}
              />
            </RowGroup>
          )}
          <RowGroup title="Your membership">
            <FactRow
              name="Member ID"
              value={member.zelkMemberId}
              onCopy={() => void copy('Member ID', member.zelkMemberId)}
            />
            {loyaltyUser && <FactRow name="Status" value={loyaltyUser.currentTierName.replace(/ Tier$/, '')} />}
            {member.accountCreatedOn !== '' && (
              <FactRow name="Member since" value={formatCalendarDate(toPastDay(member.accountCreatedOn), DAY)} />
            )}
          </RowGroup>
        </>
      )}
      <PhoneDisclosureSheet ref={phoneSheet.ref} closeSheet={phoneSheet.close} />
      <AccountDisclosureSheet ref={accountSheet.ref} closeSheet={accountSheet.close} openSupport={openSupport} />
    </Page>
  );
}
