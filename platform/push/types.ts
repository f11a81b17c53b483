import type { PermissionAccess } from '@platform/location/types';

export interface PushPayload {
  /** Where a press on the notification leads. */
  url?: string;
}

/** The service that sends members notifications. */
export interface PushService {
  /** What the system allows now; the member is not asked. */
  getPermission(): Promise<PermissionAccess>;
  /** An iPhone asks only once, and Android once more after a refusal. A guest couldn’t tell yet what for. */
  requestPermission(): Promise<PermissionAccess>;
  /** Calls back with the notification that opened the app, and with each that is pressed later. Gives the way to stop. */
  onOpened(listener: (payload: PushPayload) => void): () => void;
}
