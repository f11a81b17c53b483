export const PERMISSION_ACCESS = {
  GRANTED: 'granted',
  /** Granted with less than was asked for, such as a position that is only roughly right. */
  LIMITED: 'limited',
  DENIED: 'denied',
  /** Refused for good: only the system's settings can change it. */
  BLOCKED: 'blocked',
  UNAVAILABLE: 'unavailable',
} as const;

export type PermissionAccess = (typeof PERMISSION_ACCESS)[keyof typeof PERMISSION_ACCESS];

export const isPositionAllowed = (access: unknown) =>
  access === PERMISSION_ACCESS.GRANTED || access === PERMISSION_ACCESS.LIMITED;

export interface DevicePosition {
  latitude: number;
  longitude: number;
  /** In metres. */
  accuracy?: number;
  /** Milliseconds since the epoch. */
  timestamp?: number;
}
