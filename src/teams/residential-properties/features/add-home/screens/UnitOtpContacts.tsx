import { HomeTheme } from '@app/shared/home/HomeTheme';
import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { selectBuildingInfo } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { sendUnitCode } from '@core/features/unit-connection/actions';
import type { UnitOtpContact } from '@core/features/unit-connection/types';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { writeOutHome } from '../rules';
import { emailSupport } from '../support';

const GROUPS = [
  { type: 'PHONE', title: 'Phone', icon: 'device-mobile-regular' },
  { type: 'EMAIL', title: 'Email', icon: 'envelope-regular' },
] as const;

interface SheetProps {
  unitUuid: string;
  contact: UnitOtpContact;
  show: boolean;
  onClose: () => void;
}

function ValidateUnitOtpContactSheet({ unitUuid, contact, show, onClose }: SheetProps) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const showReceipt = useReceipt();
  const [status, setStatus] = useState<{ isLoading?: boolean; error?: string }>({});

  async function send() {
    setStatus({ isLoading: true });
    const result = await dispatch(sendUnitCode({ unitUuid, contactIndex: contact.index }));
    if (sendUnitCode.rejected.match(result)) {
      return setStatus({ error: getErrorMessage(result.payload, 'We couldn’t send the code. Please try again.') });
    }
    close();
    showReceipt(undefined, () => navigateTo('UnitOtpConfirm', { unitUuid, contact }));
  }

  /** The next time it opens, nothing has failed yet. */
  function close() {
    setStatus({});
    onClose();
  }

  return (
    <ConfirmDialog
      show={show}
      title="Send a code?"
      text={`We’ll ${contact.type === 'PHONE' ? 'text' : 'email'} a 6-digit code to ${contact.value}.`}
      action={{ label: 'Send code', isLoading: status.isLoading, onPress: () => void send() }}
      error={status.error}
      onClose={close}
    />
  );
}

export default function UnitOtpContactsScreen({ route }: ScreenProps<'UnitOtpContacts'>) {
  const { unitUuid, maskedUnitContactData } = route.params;
  const building = useSelector(selectBuildingInfo);
  // The unit may also be one of those that the member's phone number or email is on file for, in another building.
  const unit = building?.units?.find(({ uuid }) => uuid === unitUuid);

  function contactSupport() {
    void trackEvent('Contact support for unrecognized 2FA contacts');
    void emailSupport('Home contact details incorrect', building && unit && writeOutHome(building, unit.unitName));
  }

  const contacts = maskedUnitContactData
    .map((contact, index) => ({ ...contact, index }))
    // The service may know kinds of contacts that this version can't describe.
    .filter((contact) => GROUPS.some(({ type }) => type === contact.type));
  const description = {
    0: 'Your property doesn’t have a phone number or email on file for this unit.',
    1: 'Your property has this contact on file. Choose it to get your code.',
  }[contacts.length];
  // The contact stays while its sheet closes.
  const [sheet, setSheet] = useState<{ contact: UnitOtpContact; show: boolean }>();
  return (
    <HomeTheme>
      <Page
        testID="unit-otp-contacts"
        heading="Confirm you live here"
        description={description ?? 'Your property has these contacts on file. Choose where we should send your code.'}
        footer={
          <Button
            content={
              contacts.length > 0 ? `I don’t recognize ${contacts.length > 1 ? 'these' : 'this'}` : 'Contact support'
            }
            treatment="ghost"
            size="large"
            behavior="fill"
            onPress={contactSupport}
          />
        }
      >
        {GROUPS.filter(({ type }) => contacts.some((contact) => contact.type === type)).map(({ type, title, icon }) => (
          <RowGroup key={type} title={title}>
            {contacts
              .filter((contact) => contact.type === type)
              .map((contact) => (
                <LinkRow
                  key={contact.index}
                  icon={icon}
                  title={contact.value}
                  onPress={() => setSheet({ contact, show: true })}
                />
              ))}
          </RowGroup>
        ))}
        {sheet && (
          <ValidateUnitOtpContactSheet
            key={sheet.contact.index}
            {...sheet}
            unitUuid={unitUuid}
            onClose={() => setSheet({ ...sheet, show: false })}
          />
        )}
      </Page>
    </HomeTheme>
  );
}
