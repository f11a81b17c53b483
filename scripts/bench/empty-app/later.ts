import { Image } from 'expo-image';
import { UnleashClient } from 'unleash-proxy-client';
import { init } from '../../../platform/crash-reporting/browser-kit.ahead';

/** The libraries that come after the first screen, set up as the app does it and then left alone. */
init({ dsn: `${location.protocol}//key@${location.host}/1`, enableLogs: true });
export const flags = new UnleashClient({ url: `${location.origin}/flags`, clientKey: 'key', appName: 'empty' });
export const Picture = Image;
