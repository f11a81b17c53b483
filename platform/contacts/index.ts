import type { ContactsPermissionResponse } from 'expo-contacts';
import { Linking } from 'react-native';
import { showSystemView } from '../window-overlay/system-views';
import type { ContactsKit, ContactsPermission } from './types';

const kit = () => import('expo-contacts');

/** The library names the systems' own labels by codes. Those that people chose themselves come as they are. */
const LABELS = new Map([
  ['appleWatch', 'Apple Watch'],
  ['companyMain', 'company'],
  ['faxHome', 'home fax'],
  ['faxWork', 'work fax'],
  ['otherFax', 'other fax'],
  ['ttyTdd', 'TTY'],
  ['workMobile', 'work mobile'],
  ['workPager', 'work pager'],
]);

function read({ granted, canAskAgain, accessPrivileges }: ContactsPermissionResponse): ContactsPermission {
  if (granted) return accessPrivileges === 'limited' ? 'limited' : 'granted';
  return canAskAgain ? 'denied' : 'blocked';
}

export const contactsKit: ContactsKit = {
  check: async () => read(await (await kit()).getPermissionsAsync()),
  request: async () => read(await (await kit()).requestPermissionsAsync()),
  async list() {
    const { Contact, ContactField, ContactsSortOrder } = await kit();
    const { FULL_NAME, GIVEN_NAME, FAMILY_NAME, PHONES, THUMBNAIL } = ContactField;
    const contacts = await Contact.getAllDetails([FULL_NAME, GIVEN_NAME, FAMILY_NAME, PHONES, THUMBNAIL] as const, {
      sortOrder: ContactsSortOrder.GivenName,
    });
    return contacts.map(({ fullName, givenName, familyName, thumbnail, phones }) => ({
      name: fullName ?? undefined,
      firstName: givenName ?? undefined,
      lastName: familyName ?? undefined,
      imageUrl: thumbnail ?? undefined,
      phoneNumbers: phones.map(({ label = '', ...phone }) => ({ ...phone, label: LABELS.get(label) ?? label })),
    }));
  },
  async chooseMore() {
    const { Contact } = await kit();
    await showSystemView(() => Contact.presentAccessPicker());
  },
  openSettings: () => Linking.openSettings(),
};
