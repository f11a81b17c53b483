import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { useVenmoPaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { LoadingRows } from '@kit/screen/loading';
import { Page, PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { LinkRow } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { useState } from 'react';
import { withBillPayHome } from '../../bill-pay-checkout/with-bill-pay-home';
import { useNewPayment } from '../../payment-method/use-kept-payment';
import { useLinkedVenmo } from '../../venmo/use-linked-venmo';
import { ContactListItem } from '../parts/recipients';
import { useGetVenmoRecipientsQuery } from '../requests';
import {
  type ContactItem,
  convertContactToContactItems,
  convertVenmoRecipientToContactItem,
  createContactSearch,
  parseRecipientValue,
} from '../rules';
import { useDeviceContacts } from '../use-device-contacts';

const TITLE = 'Who are you paying?';

function ContactsNotice(device: ReturnType<typeof useDeviceContacts>) {
  const { permission, error, retry, requestContacts, chooseMore, openSettings } = device;
  if (error) return <ErrorState title="We couldn’t load your contacts" error={error} onRetry={retry} />;
  if (permission !== 'denied' && permission !== 'blocked' && permission !== 'limited') return null;
  const { description, button, onPress } = {
    denied: { description: 'We only save the person you choose.', button: 'Use my contacts', onPress: requestContacts },
    limited: { description: 'Zelk sees only the ones you chose.', button: 'Choose more', onPress: chooseMore },
    blocked: {
      description: 'Turn on contacts for Zelk in your settings.',
      button: 'Open settings',
      onPress: openSettings,
    },
  }[permission];
  return (
    <NotificationBanner leftIconName="user-regular" title="Find them in your contacts" description={description}>
      <Button content={button} size="small" onPress={() => void onPress()} />
    </NotificationBanner>
  );
}

function RecipientPicker() {
  const { navigateTo } = useZelkNavigation();
  const { setMetadata } = useVenmoPaymentForm();
  const saved = useGetVenmoRecipientsQuery();
  const device = useDeviceContacts();
  const [query, setQuery] = useState('');
  const recipients = saved.data?.recipients;
  // Recipients that load above a row would move it during the press, and the wrong one would be paid.
  const isWaiting = useBriefWait(saved.isLoading || device.isLoading);
  const search = createContactSearch([
    ...(recipients ?? []).map(convertVenmoRecipientToContactItem),
    ...device.contacts.flatMap(convertContactToContactItems),
  ]);

  function choose({ id, name, value, isVenmo }: ContactItem) {
    if (isVenmo) {
      setMetadata({ selectedRecipient: recipients?.find((recipient) => recipient.id === id) });
      return navigateTo('VenmoEnterAmount');
    }
    const account = parseRecipientValue(value);
    if (!account) return showErrorBanner('Venmo only works with US phone numbers.');
    setMetadata({ newRecipient: { ...account, recipientName: name } });
    navigateTo('ConfirmVenmoRecipient');
  }

  return (
    <PageFrame testID="venmo-recipients" title={TITLE}>
      <PageList
        data={isWaiting ? [] : search(query)}
        keyExtractor={({ id, value }) => `${id}:${value}`}
        renderItem={({ item }) => <ContactListItem item={item} onPress={() => choose(item)} />}
        ListHeaderComponent={
          <Box gap="between-md" pt="padding-md" pb="padding-md">
            <TextEntry
              type="search"
              variant="simple"
              label="Search"
              placeholder="Search by name or number"
              value={query}
              onChangeText={setQuery}
            />
            <SearchCount search={query} count={isWaiting ? undefined : search(query).length} />
            <LinkRow
              icon="plus-regular"
              title="Add a recipient"
              note="By username, phone or email"
              onPress={() => navigateTo('CreateVenmoRecipient')}
            />
            <ContactsNotice {...device} />
            {saved.isError && (
              <ErrorState
                title="We couldn’t load your saved recipients"
                onRetry={saved.refetch}
                error={saved.error}
                isRetrying={saved.isFetching}
              />
            )}
            {isWaiting && <LoadingRows />}
          </Box>
        }
        ListEmptyComponent={
          query && !isWaiting ? (
            <EmptyState
              icon="magnifying-glass-regular"
              title="No matches"
              text="You can add them as a new recipient."
            />
          ) : null
        }
      />
    </PageFrame>
  );
}

function SelectVenmoRecipientScreen() {
  const { navigateTo } = useZelkNavigation();
  useNewPayment();
  const linked = useLinkedVenmo();
  const isWaiting = useBriefWait(linked.isLoading);
  if (isWaiting) {
    return (
      <Page title={TITLE}>
        <LoadingRows />
      </Page>
    );
  }
  if (linked.account !== null) return <RecipientPicker />;
  return (
    <Page title={TITLE}>
      <EmptyState
        icon="logo-venmo-regular"
        title="Link Venmo first"
        text="We send your payment through your own Venmo account."
        action={{ label: 'Get started', onPress: () => navigateTo('LinkVenmoAccount', { source: 'checkout' }) }}
      />
    </Page>
  );
}

export default withBillPayHome(SelectVenmoRecipientScreen);
