interface Connection {
  type?: string;
  effectiveType?: string;
}

/** How the device is connected, as far as the browser tells: "wifi", "4g", "none" … */
export function getNetworkType(): string | undefined {
  if (!navigator.onLine) return 'none';
  const { type, effectiveType } = (navigator as { connection?: Connection }).connection ?? {};
  return type ?? effectiveType;
}
