/**
 * "limited" are the contacts that an iPhone's member has chosen for the app. "denied" can still be asked for; "blocked" only
 * the system's settings can change.
 */
export type ContactsPermission = 'granted' | 'limited' | 'denied' | 'blocked' | 'unavailable';

export interface DeviceContact {
  name?: string;
  firstName?: string;
  lastName?: string;
  imageUrl?: string;
  phoneNumbers?: { id: string; number?: string; label?: string }[];
}

export interface ContactsKit {
  check(): Promise<ContactsPermission>;
  request(): Promise<ContactsPermission>;
  /** Sorted by first name. Needs the permission. */
  list(): Promise<DeviceContact[]>;
  /** Where the access is limited, lets the member choose again. */
  chooseMore(): Promise<void>;
  openSettings(): Promise<void>;
}
