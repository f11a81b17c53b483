import type { VenmoRecipient } from '@core/features/bill-pay/types';
import { initialsOf } from '@core/services/format/initials';
import { formatPhoneNumber } from '@core/services/format/phone';
import { email } from '@core/services/text/patterns';
import { toSearchText } from '@core/services/text/words';
import { formatEmail } from '@kit/controls/text-entries/entry-formats';
import type { DeviceContact } from '@platform/contacts/types';
import type { PaymentTerms } from '../bill-pay-checkout/rules';
import { formatVenmoHandle } from '../venmo/out-of-network';

/** One row of the recipient picker. */
export interface ContactItem {
  id: string;
  name: string;
  type: string;
  value: string;
  /** A recipient that is already saved. */
  isVenmo: boolean;
  imageUrl?: string;
  label?: string;
}

export type NewRecipient = Required<Omit<VenmoRecipient, 'id'>>;

export const nameOf = ({ recipientName }: Pick<VenmoRecipient, 'recipientName'>) =>
  recipientName || 'Unknown Recipient';

const digitsOf = (text: string) => text.replace(/\D/g, '');
const isSameNumber = (one: string, other = '') => digitsOf(one).slice(-10) === digitsOf(other).slice(-10);

/** An Android phone lists a number again for each messenger that knows it, mostly written in another way. */
export function convertContactToContactItems(contact: DeviceContact): ContactItem[] {
  const { firstName = '', lastName = '', phoneNumbers = [], imageUrl } = contact;
  const name = contact.name || `${firstName} ${lastName}`.trim() || 'Unknown Contact';
  return phoneNumbers.flatMap(({ id, number, label }, index) =>
    number && phoneNumbers.findIndex((other) => isSameNumber(number, other.number)) === index
      ? {
          id: `${contact.name || index}_phone_${id}`,
          name,
          type: 'phone',
          value: number,
          isVenmo: false,
          imageUrl,
          label,
        }
      : [],
  );
}

export const convertVenmoRecipientToContactItem = (recipient: VenmoRecipient): ContactItem => ({
  id: recipient.id,
  name: nameOf(recipient),
  type: recipient.recipientType,
  value: recipient.recipientValue,
  isVenmo: true,
});

export const getRecipientInitials = (name: string) => initialsOf(...name.split(' '));

const PHONE_CHARACTERS = /^[\d\s()+.-]+$/;

/** Reads a US phone number, an email address or a Venmo username; nothing if the text is none of them. */
export function parseRecipientValue(typed: string): Omit<NewRecipient, 'recipientName'> | undefined {
  // A phone number can have unseen marks, too, where it was pasted into Contacts.
  const text = formatEmail(typed);
  if (PHONE_CHARACTERS.test(text)) {
    // Ten digits after a foreign country code would name a stranger's US number.
    if (/^\+\s*[^1\s]/.test(text)) return undefined;
    const national = digitsOf(text).replace(/^1/, '');
    return national.length === 10 ? { recipientType: 'phone', recipientValue: formatPhoneNumber(national) } : undefined;
  }
  if (email.test(text)) return { recipientType: 'email', recipientValue: text.toLowerCase() };
  return /^@?[\w-]{5,30}$/.test(text)
    ? { recipientType: 'handle', recipientValue: formatVenmoHandle(text) }
    : undefined;
}

/** Prepares the items once, because an address book can hold thousands. A number matches however it is punctuated. */
export function createContactSearch(items: ContactItem[]) {
  const prepared = items.map((item) => ({
    item,
    text: toSearchText(`${item.name} ${item.value}`),
    digits: digitsOf(item.value),
  }));
  return (typed: string) => {
    const query = toSearchText(typed.trim());
    const number = PHONE_CHARACTERS.test(query) ? digitsOf(query) : '';
    return prepared
      .filter(({ text, digits }) => (number ? digits.includes(number) : text.includes(query)))
      .map(({ item }) => item);
  };
}

export const buildVenmoPayment = (terms: PaymentTerms, recipient: VenmoRecipient | undefined, note: string) => ({
  recipientId: recipient?.id ?? '',
  amountCents: terms.amountCents,
  cardId: terms.accountId,
  bankAccountId: terms.defaultBankAccountId,
  useZelkCash: terms.useZelkCash,
  note,
  useCredit: terms.useCredit,
  ...(terms.userConsent && { userConsent: terms.userConsent }),
});

export type OonVenmoPaymentBody = ReturnType<typeof buildVenmoPayment>;
