import { useAppState } from '@core/services/utilities/use-app-state';
import { contactsKit } from '@platform/contacts';
import type { ContactsPermission, DeviceContact } from '@platform/contacts/types';
import { useEffect, useEffectEvent, useState } from 'react';

/** The device's contacts, once the member has allowed them. They stay on the device and go when the screen does. */
export function useDeviceContacts() {
  const [permission, setPermission] = useState<ContactsPermission>();
  const [contacts, setContacts] = useState<DeviceContact[]>([]);
  const [isLoading, setIsLoading] = useState(true);
  const [error, setError] = useState<unknown>();
  const { isAppFocused } = useAppState();

  const load = (asked: Promise<ContactsPermission>) =>
    asked
      .then(async (status) => {
        setPermission(status);
        if (status === 'granted' || status === 'limited') setContacts(await contactsKit.list());
        setError(undefined);
      })
      .catch((failure: unknown) => {
        setError(failure);
        if (__DEV__) console.warn('Error requesting contacts:', failure);
      })
      .finally(() => setIsLoading(false));

  // Also on the way back from the device's settings.
  const check = useEffectEvent(() => void load(contactsKit.check()));
  useEffect(() => {
    if (isAppFocused) check();
  }, [isAppFocused]);

  return {
    permission,
    contacts,
    /** Until the first answer. */
    isLoading,
    error,
    retry: () => load(contactsKit.check()),
    requestContacts: () => load(contactsKit.request()),
    chooseMore: () => load(contactsKit.chooseMore().then(contactsKit.check)),
    openSettings: () => load(contactsKit.openSettings().then(contactsKit.check)),
  };
}
