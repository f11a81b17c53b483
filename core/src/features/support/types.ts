export type ContactMethod = 'PHONE' | 'EMAIL' | 'REQUEST_FORM';

/** When somebody answers, as the service tells it. */
export interface CxBusinessHour {
  /** Date and time; only the hour counts. */
  openTime: string;
  closeTime: string;
  availableContactMethods?: ContactMethod[];
}

/** What the list keeps of it, in the hours of this device. */
export interface SupportHours {
  openingHour: number;
  closingHour: number;
  contactMethods: ContactMethod[];
}

/** "Online" stands out, "None" is not shown, anything else is shown as it is. */
export type OnlineStatus = 'Online' | 'None' | (string & {});
