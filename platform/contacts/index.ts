import type { ContactsPermissionResponse } from 'expo-contacts';
import { Linking } from 'react-native';
import { showSystemView } from '../window-overlay/system-views';
import type { ContactsKit, ContactsPermission } from './types';

const kit = () => import('expo-contacts');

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
      phoneNumbers: phones,
    }));
  },
  async chooseMore() {
    const { Contact } = await kit();
    await showSystemView(() => Contact.presentAccessPicker());
  },
  openSettings: () => Linking.openSettings(),
};
