import NetInfo from '@react-native-community/netinfo';

let current: string | undefined;

NetInfo.addEventListener(({ type }) => {
  current = type === 'unknown' ? undefined : type;
});

/** How the phone is connected: "wifi", "cellular", "none" … */
export const getNetworkType = () => current;
