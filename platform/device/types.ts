export interface DeviceFacts {
  /** The installed app's version; a browser has none. */
  appVersion: string | undefined;
  systemName: string;
  systemVersion: string;
  /** The maker's model identifier, such as `iPhone17,1`. */
  model: string;
  /** What its owner calls it: "iPhone 17 Pro", "Samsung SM-S928U", "Chrome". */
  name: string;
}
