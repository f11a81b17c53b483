/*
 * Runs a loop that reads a card, takes the code from it and passes that code to the caller's
 * check. The loop ends when the check accepts, a read brings back nothing, something throws or the
 * user goes. A ref counter names the current scan: starting, ending and leaving each raise it, and
 * both waits inside the loop are followed by a comparison with it. A late answer therefore neither
 * changes the status nor calls the page back.
 */
import { reportError } from '@core/services/errors/report-error';
import { showErrorBanner } from '@kit/toasts/banners';
import { cardReader } from '@platform/nfc';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { CardTapEvent, trackCardTapEvent } from './events';
import { ensureNfcSupportedOrAlert, initializeNfc, nfcGuardSession } from './nfc';
import { decodeFirstUriRecord, extractActivationCode } from './read-tag';

interface Options {
  /** The place that asks, for the events. */
  surface: string;
  /** Checks the code of the tap; answers false after it has shown why not. */
  verify: (activationCode: string) => Promise<boolean>;
  onVerified: () => void;
  onExit: () => void;
}

export type CardTapStatus = 'idle' | 'listening' | 'verifying';

const PROMPT = 'Hold your Zelk card to the back of your phone';
const UNREADABLE = 'We couldn’t read this card. Hold your Zelk card still for a moment.';
const SWITCHED_OFF = 'NFC is turned off. Turn it on in your phone’s settings, then tap your card.';

/** Reads the member's card and has its code checked, again and again until one is accepted or the member leaves. */
export function useCardTapScan({ surface, verify, onVerified, onExit }: Options) {
  const [status, setStatus] = useState<CardTapStatus>('idle');
  /** Counts scans: what an older one still finds says nothing any more. */
  const scan = useRef(0);

  // Raising the counter comes first, so by the time the page's callback runs, a loop that is still
  // waiting already counts as outdated.
  function end(event: Parameters<typeof trackCardTapEvent>[0], finish: () => void) {
    scan.current += 1;
    setStatus('idle');
    trackCardTapEvent(event, { surface });
    finish();
  }

  async function isReady(): Promise<boolean> {
    if (!(await ensureNfcSupportedOrAlert(surface))) return false;
    await initializeNfc();
    // When the setting can't be read, NFC counts as switched on and the scan goes ahead; a plain
    // false is what brings up the banner.
    if (await cardReader.isEnabled().catch(() => true)) return true;
    trackCardTapEvent(CardTapEvent.NfcDisabled, { surface });
    showErrorBanner(SWITCHED_OFF);
    return false;
  }

  async function startScan(): Promise<void> {
    scan.current += 1;
    const own = scan.current;
    const isCurrent = () => own === scan.current;
    setStatus('listening');
    if (!(await isReady())) {
      // A scan that was cancelled or replaced meanwhile must not reset the newer status or call
      // onExit a second time.
      if (!isCurrent()) return;
      setStatus('idle');
      onExit();
      return;
    }
    trackCardTapEvent(CardTapEvent.ScanStarted, { surface });
    try {
      while (isCurrent()) {
        const tag = await nfcGuardSession(() => cardReader.readTag(PROMPT));
        if (!isCurrent()) return;
        if (!tag) {
          end(CardTapEvent.ScanCancelled, onExit);
          return;
        }
        const code = extractActivationCode(decodeFirstUriRecord(tag));
        if (!code) {
          showErrorBanner(UNREADABLE);
          continue;
        }
        setStatus('verifying');
        // A rejected check counts as a refusal, so the loop listens again instead of falling into
        // the catch below, which ends the scan.
        const isVerified = await verify(code).catch(() => false);
        if (!isCurrent()) return;
        if (isVerified) {
          end(CardTapEvent.ScanSucceeded, onVerified);
          return;
        }
        trackCardTapEvent(CardTapEvent.ScanFailed, { surface });
        setStatus('listening');
      }
    } catch (error) {
      if (!isCurrent()) return;
      reportError(error, { source: 'card-tap-scan', level: 'warning', tags: { surface } });
      showErrorBanner(UNREADABLE);
      end(CardTapEvent.ScanFailed, onExit);
    }
  }

  // The counter goes up in the same turn as the stop, so a pending read that then returns empty or
  // throws can't report a second cancellation or failure.
  function cancelScan(): void {
    void cardReader.stop();
    end(CardTapEvent.ScanCancelled, onExit);
  }

  // As an effect event it sees the latest status, although the cleanup below is registered once.
  // It doesn't call onExit, since the component is already going.
  const leave = useEffectEvent(() => {
    if (status === 'idle') return;
    scan.current += 1;
    void cardReader.stop();
  });
  useEffect(() => () => leave(), []);

  return { status, startScan, cancelScan };
}
