import { useGetCxBusinessHourQuery } from '@core/features/account/requests';
import { externalLinks } from '@core/features/legal-documents/external-links';
import { openDocument } from '@core/features/legal-documents/open-document';
import { getPhoneStatus, toSupportHours } from '@core/features/support/rules';
import { formatPhoneNumberDigits } from '@core/services/format/phone';
import { openExternalLink } from '@core/services/links/open-link';
import { useClock } from '@core/services/time/use-time';
import { View } from 'react-native';
import { ContactRow } from './ContactRow';

const { support } = externalLinks;

/** The ways to reach customer service. They stand there whatever the service answers: who needs help must find it. */
export function SupportContactList() {
  const { data, isLoading } = useGetCxBusinessHourQuery();
  const hours = data?.cxBusinessHour;
  const phoneStatus = useClock(() => getPhoneStatus(hours && toSupportHours(hours)));
  const contacts = [
    {
      text: `Call ${support.Phone}`,
      // Without a line in its place, the status would move the other rows away from under the finger.
      onlineStatus: isLoading ? 'Checking our hours…' : phoneStatus,
      onItemPress: () => void openExternalLink(`tel:${formatPhoneNumberDigits(support.Phone)}`),
    },
    {
      text: `Email ${support.Email}`,
      onlineStatus: 'None',
      onItemPress: () => void openExternalLink(`mailto:${support.Email}`),
    },
    { text: 'Send a request', onlineStatus: 'None', onItemPress: () => void openDocument(support.Contact) },
    { text: 'Help center', onlineStatus: 'None', onItemPress: () => void openDocument(support.HelpCenter) },
  ];
  return (
    <View>
      {contacts.map((contact) => (
        <ContactRow key={contact.text} {...contact} />
      ))}
    </View>
  );
}
