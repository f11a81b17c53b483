import { reportError } from '@core/services/errors/report-error';
import { showErrorBanner } from '@kit/toasts/banners';
import { cardReader } from '@platform/nfc';
import { CardTapEvent, trackCardTapEvent } from './events';

const NOT_SUPPORTED =
  'Your device doesn’t support NFC, so you can’t verify with your Zelk card. Please choose another method.';

let hasStarted = false;

/** Starts the reader once for each run of the app; one that can't be started is asked no more. */
export async function initializeNfc(): Promise<void> {
  if (hasStarted) return;
  hasStarted = true;
  await cardReader.start().catch(() => {});
}

export async function ensureNfcSupportedOrAlert(surface: string): Promise<boolean> {
  try {
    if (await cardReader.isSupported()) return true;
    trackCardTapEvent(CardTapEvent.NfcNotSupported, { surface });
  } catch (error) {
    const reason = error instanceof Error ? error.message : String(error);
    trackCardTapEvent(CardTapEvent.NfcNotSupported, { surface, reason });
    reportError(error, { source: 'card-tap-nfc-support', level: 'warning', tags: { surface } });
  }
  showErrorBanner(NOT_SUPPORTED);
  return false;
}

/** Whether to offer a tap at all; asks quietly. */
export const canTapCard = (): Promise<boolean> => cardReader.isSupported().catch(() => false);

let running: Promise<unknown> | undefined;

/** The reader takes one session at a time: this ends the one before, and releases the reader if `session` fails. */
export async function nfcGuardSession<Result>(session: () => Promise<Result>): Promise<Result> {
  const release = () => cardReader.stop().catch(() => {});
  const own = running ? release().then(session) : session();
  running = own;
  try {
    return await own;
  } catch (error) {
    if (running === own) await release();
    throw error;
  } finally {
    if (running === own) running = undefined;
  }
}
