import * as Linking from 'expo-linking';

/** The link that the system opened the app with. */
export const getInitialLink = (): Promise<string | null> => Linking.getInitialURL();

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
  const subscription = Linking.addEventListener('url', ({ url }) => {
    if (!awaited || !url.startsWith(awaited)) listener(url);
  });
  return () => subscription.remove();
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
