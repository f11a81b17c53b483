import * as Linking from 'expo-linking';

/** The link that the system opened the app with. */
export const getInitialLink = (): Promise<string | null> => Linking.getInitialURL();

/** Links that arrive while the app runs. Gives the way to stop. */
export function onLink(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}

/** Hands a link to the system. One of the app's own scheme comes back through `onLink`. */
export async function openSystemLink(url: string): Promise<void> {
  await Linking.openURL(url);
}
