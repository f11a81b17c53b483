/*
 * Runs a camera scan that fills the vault's card number and expiry inputs, and can start it by
 * itself after a pause. A call to the hook's handler builds a client from the collector and two
 * field names, asks for the camera, then waits for the scan. Failures inside the scan end in a
 * toast, and only a scanner that can't run changes the state the caller sees.
 */
import { VAULT_FIELDS } from '@app/shared/card-entry/vault-fields';
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { showToast } from '@kit/toasts/show-toast';
import { showAlert } from '@platform/alert';
import { cameraPermission } from '@platform/camera-permission';
import type { CameraPermission } from '@platform/camera-permission/types';
import { type CardScanClient, createCardScanClient } from '@platform/card-scan';
import type { VaultCollector } from '@platform/card-vault/types';
import { PartnerUnavailableError } from '@platform/stand-in';
import { useRef, useState } from 'react';

const allowsCamera = (permission: CameraPermission) => permission === 'granted' || permission === 'limited';

const showCameraAlert = () =>
  showAlert('Zelk can’t use your camera', 'To scan your card, allow camera access in your phone’s settings.', [
    { text: 'Cancel', isCancel: true },
    { text: 'Open settings', onPress: () => void cameraPermission.openSettings() },
  ]);

export async function ensureCameraPermission(): Promise<boolean> {
  const known = await cameraPermission.check();
  if (allowsCamera(known)) return true;
  // Only 'denied' leads to a request. Another answer that doesn't allow the camera goes straight
  // to the alert, as does a request that is turned down.
  if (known === 'denied' && allowsCamera(await cameraPermission.request())) return true;
  showCameraAlert();
  return false;
}

/**
 * Sorts failures by type or message: "Failed to initialize" counts as a scanner that can't run,
 * "canceled" as a scan that was given up. A thrown null has no message and counts as given up too.
 */
const saysScannerCanNotRun = (failure: unknown) =>
  failure instanceof PartnerUnavailableError || /permission|initialize/.test(String((failure as Error)?.message));

async function scan(client: CardScanClient): Promise<'done' | 'unavailable'> {
  try {
    // A refused camera counts as done: the alert has already told the member, so no toast follows
    // and scanning stays on offer.
    if (!(await ensureCameraPermission())) return 'done';
    void trackButtonClick(WalletTrackingEvents.CARD_SCAN_STARTED);
    await client.scanCard();
    return 'done';
  } catch (failure) {
    console.log('Card scan ended without a card:', failure);
    const isUnavailable = saysScannerCanNotRun(failure);
    if (!isUnavailable) void trackButtonClick(WalletTrackingEvents.CARD_SCAN_ABORTED);
    showToast({
      title: isUnavailable ? 'Card scan unavailable' : 'Card scan was canceled',
      type: isUnavailable ? 'negative' : 'neutral',
      animationType: 'TOP',
      duration: 3000,
    });
    return isUnavailable ? 'unavailable' : 'done';
  }
}

/** Reads a card with the camera into the vault's inputs. */
export function useCardScan(collector?: VaultCollector) {
  const isScanning = useRef(false);
  const [isUnavailable, setIsUnavailable] = useState(false);

  async function handleScanCard() {
    if (!collector) {
      console.warn('The card scanner has no form to fill');
      return;
    }
    // A ref changes at once, while state would wait for the next render, so a second press or the
    // automatic start can't open a second scan.
    if (isScanning.current) return;
    isScanning.current = true;
    const { cardNumber, expirationDate } = VAULT_FIELDS;
    const client = createCardScanClient(collector, {
      cardNumber: cardNumber.name,
      expirationDate: expirationDate.name,
    });
    if ((await scan(client)) === 'unavailable') setIsUnavailable(true);
    isScanning.current = false;
  }
  return { handleScanCard, isScanUnavailable: isUnavailable };
}

export const CARD_SCAN_AUTO_LAUNCH_DELAY_MS = 400;

type RunAfterInteractions = (task: () => void) => { cancel: () => void };

/** Opens the scanner once the screen stands still. Gives the way to call it off. */
export function scheduleCardScanAutoLaunch(launch: () => void, runAfterInteractions: RunAfterInteractions): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const task = runAfterInteractions(() => {
    timer = setTimeout(launch, CARD_SCAN_AUTO_LAUNCH_DELAY_MS);
  });
  // Covers both waits: the task that hasn't run yet and the timer it starts. Clearing an undefined
  // timer does nothing.
  return () => {
    task.cancel();
    clearTimeout(timer);
  };
}
