import NetInfo from '@react-native-community/netinfo';

/** Calls back with what is known now and at each change; an unknown state is not reported. Gives the way to stop. */
export function onConnectivityChange(listener: (isConnected: boolean) => void) {
  return NetInfo.addEventListener(({ isConnected }) => {
    if (isConnected !== null) listener(isConnected);
  });
}
