import { askPartner } from '@platform/partner-sheet';
import { areStandInsEnabled } from '@platform/stand-in';
import type { ContactsKit, ContactsPermission, DeviceContact } from './types';

const contact = (name: string, numbers: Record<string, string>): DeviceContact => ({
  name,
  phoneNumbers: Object.entries(numbers).map(([label, number]) => ({ id: label, label, number })),
});

const ADDRESS_BOOK = [
  contact('Amara Singh', { mobile: '(917) 555-0134' }),
  contact('Caleb Turner', { mobile: '(646) 555-0172', work: '(212) 555-0190' }),
  contact('Hana Kobayashi', { mobile: '+1 347 555 0119' }),
  contact('Marco Bellini', { mobile: '+39 06 5550 1427' }),
  contact('Nikos Petrakis', { mobile: '(718) 555-0186' }),
  contact('Tess Whitaker', { home: '(718) 555-0153' }),
];

let permission: ContactsPermission = 'denied';

/** Browsers have no address book, so one is simulated along with its permission prompt. */
export const contactsKit: ContactsKit = {
  check: async () => (areStandInsEnabled() ? permission : 'unavailable'),
  async request() {
    if (!areStandInsEnabled()) return 'unavailable';
    const choice = await askPartner({
      partner: 'Your phone',
      icon: 'user-regular',
      title: 'Allow Zelk to access your contacts?',
      message: 'Zelk uses your contacts to help you find your landlord on Venmo.',
      choices: { granted: 'Allow', blocked: 'Don’t allow' },
      cancelLabel: null,
    });
    permission = choice ?? 'denied';
    return permission;
  },
  list: async () => (permission === 'granted' ? ADDRESS_BOOK : []),
  chooseMore: async () => {},
  async openSettings() {
    permission = 'denied';
  },
};
