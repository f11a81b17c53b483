export interface DeviceFacts {
  /** The installed app's version; a browser has none. */
  appVersion: string | undefined;
  systemName: string;
  systemVersion: string;
  /** The maker's model identifier, such as `iPhone17,1`. */
  model: string;
}
