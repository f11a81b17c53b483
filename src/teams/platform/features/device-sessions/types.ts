/** A device on which the member is signed in, as the identity server describes it. */
export interface SessionDevice {
  current?: boolean;
  /** The maker's or the browser's name; "Other" when the server doesn't know it. */
  device?: string;
  os?: string;
  mobile?: boolean;
  sessions?: { id: string; lastAccess?: number; current?: boolean; browser?: string }[];
}

/** One sign-in as the list shows it. */
export interface DeviceSession {
  sessionId: string;
  deviceName: string;
  /** As the server gives it; the larger, the more recent. */
  lastAccess?: number;
  isCurrent: boolean;
  isMobile: boolean;
}
