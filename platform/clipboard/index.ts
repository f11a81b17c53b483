import * as Clipboard from 'expo-clipboard';

/** Rejects when the system refuses, as a browser does without a press of the member's. */
export async function copyText(text: string): Promise<void> {
  if (!(await Clipboard.setStringAsync(text))) throw new Error('The text could not be copied');
}
