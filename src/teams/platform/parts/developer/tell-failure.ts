import { showAlert } from '@platform/alert';

export const textOf = (error: unknown) => (error instanceof Error && error.message) || String(error);

/** Runs what a button starts; a failure is said in an alert with this title. */
export async function orTell(title: string, work: () => Promise<unknown>, prefix = '') {
  try {
    await work();
  } catch (error) {
    showAlert(title, prefix + textOf(error));
  }
}
