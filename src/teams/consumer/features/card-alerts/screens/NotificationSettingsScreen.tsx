import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useTask } from '@app/shared/tasks/use-task';
import { useLateGoBack } from '@app/teams/platform/features/submission/use-receipt';
import { useMemberProfile } from '@core/features/account/use-member-profile';
import type { NotificationPreference } from '@core/features/zelk-card/types';
import { getErrorMessage, isAbortError } from '@core/services/errors/error-checks';
import { wholeDigits } from '@core/services/format/decimals';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { formatNumber } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntryWholeNumber } from '@kit/controls/text-entries/TextEntryWholeNumber';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { RowGroup } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Secondary } from '@kit/screen/text';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { useGetNotificationPreferencesQuery, useUpdateNotificationPreferenceMutation } from '../requests';
import {
  type AlertEdits,
  CHANNEL_NAMES,
  hasChanges,
  isAlertEnabled,
  isChannelOn,
  knownChannels,
  toggleAlert,
  withEdits,
} from '../rules';
import { usePushPermission } from '../use-push-permission';

/** "$99,999" */
const MAX_AMOUNT_LENGTH = 7;
const MAX_DIGITS = 5;

function AlertForm({ cardId, stored }: { cardId: string; stored: NotificationPreference }) {
  const goBack = useLateGoBack();
  const { phoneNumber, email } = useMemberProfile();
  const [updatePreference] = useUpdateNotificationPreferenceMutation();
  const preferences = useGetNotificationPreferencesQuery({ cardId });
  const saving = useTask();
  const push = usePushPermission();
  const [edits, setEdits] = useState<AlertEdits>({});
  const { error: refusal, setError } = useCheckoutError(undefined, { details: edits });
  const preference = withEdits(stored, edits);
  const { notificationId, customFields = {} } = preference;
  // An alert over $0 would come for every purchase.
  const lacksAmount = isAlertEnabled(preference) && Object.values(customFields).some(({ value }) => value === 0);
  const destinations = {
    push: push.isBlocked && 'Turned off in your phone’s settings',
    sms: formatPhoneNumberIntl(phoneNumber),
    email,
  };

  async function readHeld() {
    const { data } = await preferences.refetch();
    return data?.find((alert) => alert.notificationId === notificationId) ?? stored;
  }

  async function save() {
    setError(undefined);
    // The service takes the whole alert, which may have been changed on another device since it was read.
    const edited = withEdits(await readHeld(), edits);
    const { error } = await updatePreference({ cardId, notificationId, preference: edited });
    if (isAbortError(error)) return;
    // If only the response was lost, the service holds what was sent.
    if (error && hasChanges(await readHeld(), edits)) {
      const message = getErrorMessage(error, 'Failed to save notification settings. Please try again.');
      setError(message);
      return showErrorBanner(message);
    }
    if (edited.channels.some(({ method, enabled }) => method === 'push' && enabled)) push.request();
    goBack();
    showToast({ title: 'Successfully updated', type: 'positive' });
  }

  const setChannels = (channels: AlertEdits['channels']) =>
    setEdits({ ...edits, channels: { ...edits.channels, ...channels } });
  const setAmount = (key: string, text: string) =>
    setEdits({
      ...edits,
      amounts: { ...edits.amounts, [key]: Number(wholeDigits(text).slice(0, MAX_DIGITS)) },
    });

  return (
    <Page
      heading={preference.title}
      description={preference.description}
      testID="card-alert"
      footer={
        <>
          <ErrorText isTriedAgain={saving.isRunning}>{refusal}</ErrorText>
          <Button
            content="Save"
            size="large"
            behavior="fill"
            offReason={lacksAmount ? 'Enter an amount' : !hasChanges(stored, edits) && 'Nothing to save yet'}
            isLoading={saving.isRunning}
            onPress={() => void saving.run(save)}
          />
        </>
      }
    >
      <RowGroup>
        <SwitchRow
          // One that always comes in some way isn't off.
          title={preference.channels.some(({ mandatory }) => mandatory) ? 'Get it other ways, too' : 'Get this alert'}
          isOn={isAlertEnabled(preference)}
          onChange={() => setChannels(toggleAlert(preference))}
        />
      </RowGroup>
      <RowGroup title="Send by">
        {knownChannels(preference).map((channel) => (
          <SwitchRow
            key={channel.method}
            title={CHANNEL_NAMES[channel.method].long}
            note={[destinations[channel.method], channel.mandatory && 'Always on'].filter(Boolean).join(' · ')}
            mask="note"
            isOn={isChannelOn(channel)}
            isDisabled={channel.mandatory}
            onChange={(enabled) => setChannels({ [channel.method]: enabled })}
          />
        ))}
      </RowGroup>
      {Object.entries(customFields).map(
        ([key, field]) =>
          typeof field.value === 'number' && (
            <TextEntryWholeNumber
              key={key}
              label={field.label}
              hasLeadingContent
              leadingContentIcon="money-regular"
              maxLength={MAX_AMOUNT_LENGTH}
              isDisabled={!isAlertEnabled(preference)}
              value={field.value ? `$${formatNumber(field.value)}` : ''}
              onChangeText={(text) => setAmount(key, text)}
            />
          ),
      )}
    </Page>
  );
}

export default function NotificationSettingsScreen({ route }: ScreenProps<'NotificationSettingsScreen'>) {
  const { cardId, notificationId } = route.params;
  const query = useGetNotificationPreferencesQuery({ cardId });
  const stored = query.currentData?.find((preference) => preference.notificationId === notificationId);
  if (stored) return <AlertForm cardId={cardId} stored={stored} />;
  return (
    <Page title="Notifications">
      <QueryView query={query} errorTitle="We couldn’t load this alert">
        {() => <Secondary.Md>We couldn’t find this alert.</Secondary.Md>}
      </QueryView>
    </Page>
  );
}
