/** "denied" can still be asked for; "blocked" only the system's settings can change. */
export type ContactsPermission = 'granted' | 'denied' | 'blocked' | 'unavailable';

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
  openSettings(): Promise<void>;
}
