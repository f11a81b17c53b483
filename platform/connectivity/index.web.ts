/** Calls back with what is known now and at each change. Gives the way to stop. */
export function onConnectivityChange(listener: (isConnected: boolean) => void) {
  const tell = () => listener(navigator.onLine);
  window.addEventListener('online', tell);
  window.addEventListener('offline', tell);
  tell();
  return () => {
    window.removeEventListener('online', tell);
    window.removeEventListener('offline', tell);
  };
}
