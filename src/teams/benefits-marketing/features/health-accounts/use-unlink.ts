/*
 * Unlinks an administrator account or a health card and keeps the state that the sheets show
 * meanwhile: the variant in progress and the reason for the last failure. `unlink` logs the press
 * and lets `send` make the request. On success it closes the sheets and hands over the toast text
 * after a delay; on failure it leaves them open and gives the reason to both `refusal` and
 * `onError`.
 */
import {
  ClickEventName,
  ComponentName,
  ErrorEventName,
  pharmacyLog,
  SuccessEventName,
} from '@core/features/pharmacy/events';
import { useUnlinkTpaUserMutation } from '@core/features/pharmacy/requests';
import { selectUserId } from '@core/features/user/selectors';
import { useRemoveCardMutation } from '@core/features/wallet/requests';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { reportError } from '@core/services/errors/report-error';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import type { LinkVariant } from './rules';
import { UNLINK_TOAST_COPY } from './texts';

/** Longer than the sheets take to go, so that the toast isn't behind them. */
const TOAST_DELAY_MS = 300;

/**
 * Keyed by variant like `UNLINK_TOAST_COPY`, so `unlink` needs no branches for logging.
 */
const EVENTS = {
  account: { success: SuccessEventName.AccountUnlinked, error: ErrorEventName.FailedToUnlinkAccount },
  card: { success: SuccessEventName.CardUnlinked, error: ErrorEventName.FailedToUnlinkCard },
};

interface Options {
  closeSheets: () => void;
  onSuccess?: (text: string) => void;
  onError?: (text: string) => void;
}

/** Unlinks the member's administrator account or their HSA/FSA card. */
export function useUnlink({ closeSheets, onSuccess, onError }: Options) {
  const userId = useSelector(selectUserId) ?? '';
  const { hsaFsaCards } = useWallet();
  const [unlinkAccount] = useUnlinkTpaUserMutation();
  const [removeCard] = useRemoveCardMutation();
  const [unlinking, setUnlinking] = useState<LinkVariant>();
  const [refusal, setRefusal] = useState<string>();

  async function send(variant: LinkVariant) {
    // A card is unlinked by taking the first of the wallet's health cards.
    const [card] = hsaFsaCards;
    if (variant === 'account') await unlinkAccount({ userId }).unwrap();
    else if (card) await removeCard({ id: card.id }).unwrap();
  }

  async function unlink(variant: LinkVariant) {
    // A press while `unlinking` is set is dropped before it is logged.
    if (unlinking) return;
    const log = pharmacyLog(ComponentName.ManageHealthAccountsSheet);
    log.click(ClickEventName.UnlinkButtonPressed, { variant });
    setUnlinking(variant);
    setRefusal(undefined);
    try {
      await send(variant);
      log.success(EVENTS[variant].success);
      closeSheets();
      // The delay counts from `closeSheets`, which is why that call comes first.
      setTimeout(() => onSuccess?.(UNLINK_TOAST_COPY[variant].success), TOAST_DELAY_MS);
    } catch (error) {
      reportError(error, { tags: { feature: 'pharmacy-manage-sheet', action: `unlink-${variant}` } });
      log.error(EVENTS[variant].error);
      const reason = getErrorMessage(error, UNLINK_TOAST_COPY[variant].error);
      setRefusal(reason);
      onError?.(reason);
    } finally {
      // Runs after success and failure alike; without it the guard at the top would block another
      // try.
      setUnlinking(undefined);
    }
  }
  return { unlink, unlinking, refusal, clearRefusal: () => setRefusal(undefined) };
}
