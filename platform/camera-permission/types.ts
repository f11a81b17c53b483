/** "denied" can still be asked for; "blocked" only the system's settings can change. */
export type CameraPermission = 'granted' | 'limited' | 'unavailable' | 'blocked' | 'denied';

export interface CameraPermissionService {
  check(): Promise<CameraPermission>;
  request(): Promise<CameraPermission>;
  openSettings(): Promise<void>;
}
