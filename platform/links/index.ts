import { onAppStateChange } from '@platform/app-state';
import { appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import * as Linking from 'expo-linking';

/** An iPhone makes "http://Zelk.example/rent" of what a message calls "Zelk.example/rent", and hands the app that, too. */
const tidyOrigin = (url: string) =>
  url.replace(/^https?:\/\/[^/?#]+/i, (origin) => origin.toLowerCase().replace('http:', 'https:'));

let isRead = false;
/** The link that brought the member back to the app, for as long as they stay. */
let newest = '';

/**
 * The link that the app was opened with, for the first who asks. The system names it again after every restart of the
 * app's scripts, so those begin with the link that they were given.
 */
export async function getInitialLink(): Promise<string | null> {
  const given = isRead ? undefined : zelkStorage.getString(appKeys.RESTART_LINK);
  // An Android phone that was left by Back opens the app anew by the next link, while the scripts still run.
  const isNew = !isRead || Boolean(Linking.getLinkingURL());
  isRead = true;
  zelkStorage.remove(appKeys.RESTART_LINK);
  Linking.clearInitialURL();
  if (given !== undefined) return given || null;
  const url = isNew ? await Linking.getInitialURL() : null;
  return url && tidyOrigin(url);
}

/** Starts the app's scripts again, on its first screen or on what the member has just followed a link to. */
export async function restartScripts(restart: () => Promise<void>, { keepsLink }: { keepsLink: boolean }) {
  zelkStorage.setString(appKeys.RESTART_LINK, keepsLink ? newest : '');
  try {
    await restart();
  } catch (error) {
    zelkStorage.remove(appKeys.RESTART_LINK);
    throw error;
  }
}

let awaited: string | undefined;

/** An Android phone tells everybody of the link that ends a sign-in page, which is for whoever opened that page. */
export function awaitRedirect(url: string): () => void {
  awaited = url || undefined;
  return () => {
    awaited = undefined;
  };
}

/** Links that arrive while the app runs. Gives the way to stop. */
export function onLink(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', (link) => {
    const url = tidyOrigin(link.url);
    Linking.clearInitialURL();
    if (awaited && url.startsWith(awaited)) return;
    newest = url;
    // The scripts are about to start again, and nobody else would follow it.
    if (zelkStorage.getString(appKeys.RESTART_LINK) !== undefined) zelkStorage.setString(appKeys.RESTART_LINK, url);
    listener(url);
  });
  const stopAppState = onAppStateChange((state) => {
    if (state === 'background') newest = '';
  });
  return () => {
    subscription.remove();
    stopAppState();
  };
}

/**
 * Hands a link to the system, and fails if no app takes it. The system answers the question whether one would only for
 * schemes that the build lists, so open a link and go another way when that fails. One of the app's own scheme comes
 * back through `onLink`.
 */
export async function openSystemLink(url: string): Promise<void> {
  await Linking.openURL(url);
}

/** Opens the app's own page in the system's settings. */
export const openSettings = (): Promise<void> => Linking.openSettings();
