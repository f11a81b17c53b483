/*
 * Sends points to a partner once the account and the amount are confirmed to be what the member
 * saw, and finds out about transfers whose response was lost. `useExecuteTransfer` guards against
 * double presses and gathers device evidence, then calls `usePointsTransfer`, which hands an order
 * to `useSubmission` with callbacks to recheck, send and describe it. `useTransferLookUp` adds the
 * callbacks that read an answer and act on an accepted one. The evidence travels beside the order
 * in a ref, which has to be set before submitting.
 */
import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { TransferPartnersTrackingEvents } from '@core/constants/analytics-events/transfer-partner-events';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import { refreshAfterTransfer, transferPartnersApi } from '@core/features/transfer-partners/requests';
import type { PartnerType, Transfer, TransferRequest } from '@core/features/transfer-partners/types';
import { useEventTracking } from '@core/services/analytics/use-event-tracking';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { PointTransferErrors } from '@core/services/errors/zelk-error-codes';
import { formatPoints } from '@core/services/format/amounts';
import { deviceToken } from '@core/services/network/security-tokens';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { useRef, useState } from 'react';

const { endpoints, util } = transferPartnersApi;
/**
 * For single reads that must come from the service: the cache is bypassed, and no subscription is
 * left behind to keep the entry alive.
 */
export const FRESH = { forceRefetch: true, subscribe: false };
/** At the start of the keys under which the chosen points are kept. */
export const TRANSFER_CHOICE = 'points-transfer';

/** Finds out what became of a transfer whose response was lost. */
export function useTransferLookUp(onFound?: (transfer: Transfer) => void): LookUpOptions<Transfer> {
  const dispatch = useAppDispatch();
  return {
    name: 'points-transfer',
    // Anything but 'FAILED' is accepted, including an answer that has no status.
    readAnswer: ({ status }) => (status === 'FAILED' ? 'refused' : 'accepted'),
    // `unwrap` throws when the request fails, so a failed search isn't taken for a transfer that
    // doesn't exist.
    lookUp: async ({ idempotencyKey }) =>
      getOnlyRecord(await dispatch(endpoints.findTransfer.initiate({ idempotencyKey }, FRESH)).unwrap()),
    // The transfer may be missing even though it was accepted. Drafts and stale data are cleared
    // all the same, and only the receipt's entry and `onFound` are left out. The entry is written
    // before `onFound`, which may lead to a screen that reads it.
    onAccepted(transfer) {
      dispatch(clearFormDrafts(TRANSFER_CHOICE));
      // The receipt shows this response, and asks the service only after a reload.
      if (transfer) void dispatch(util.upsertQueryData('getTransfer', transfer.transactionId, transfer));
      // A transfer can activate a status match, so what was loaded about it may be out of date.
      dispatch(util.invalidateTags([ZelkApiSliceTags.LOYALTY_STATUS_MATCH]));
      dispatch(refreshAfterTransfer());
      if (transfer) onFound?.(transfer);
    },
  };
}

interface PointsTransfer {
  lpid: string;
  partnerType: PartnerType;
  transferAmount: number;
  /** What the member was shown they would receive. If that has changed, nothing is sent. */
  expectedAmount?: number;
  /** The account at the partner that the member was shown. */
  accountNumber?: string;
  partnerName?: string;
  /**
   * Called for refused transfers and for those with an unknown outcome.
   */
  onError: (failure: { error: unknown }) => void;
}

/** What the member agrees to. Device evidence differs between presses, so it is no part of it. */
type Order = Pick<TransferRequest, 'configID' | 'activateStatusMatch'> & {
  lpId: string;
  partnerType: PartnerType;
  amount: number;
};

export function usePointsTransfer(transfer: PointsTransfer) {
  const { lpid, partnerType, transferAmount, expectedAmount, accountNumber, onError } = transfer;
  const { partnerName = 'your partner account' } = transfer;
  const dispatch = useAppDispatch();
  const { trackSuccess } = useEventTracking();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  // Written on each press and read in `send`, since the order itself must stay equal between
  // presses.
  const device = useRef<TransferRequest['extraDeviceInfo']>(undefined);

  // No `onFound` is passed, because `executeTransfer` deals with an accepted result itself.
  const { submit, isSubmitting, outcome, refusal } = useSubmission({
    ...useTransferLookUp(),
    async send(order: Order, { headers, pin }) {
      // The pinned fingerprint is spread last, so it takes precedence over the one from the
      // current press.
      const extraDeviceInfo = { ...device.current, ...pin({ seonFingerprint: device.current?.seonFingerprint }) };
      const exchange = { ...order, token: null, extraDeviceInfo, headers };
      // With `track: false` the store keeps no record of the mutation. `unwrap` turns a failure
      // into a throw. In the object returned below, the answer comes last, so what the service
      // does say replaces the agreed values.
      const answer = await dispatch(endpoints.pointsExchange.initiate(exchange, { track: false })).unwrap();
      // The answer may name the transfer alone. What was agreed to is then what the receipt shows.
      return { lpId: order.lpId, amount: order.amount, receivedAmount: expectedAmount, accountNumber, ...answer };
    },
    describe: ({ amount }) => `${formatPoints(amount)} points to ${partnerName}`,
    // After a lost response, the transfer in progress may be this very one.
    readError: ({ code }, { isRetry }) =>
      code === PointTransferErrors.TRANSFER_IN_PROGRESS && !isRetry ? 'refused' : undefined,
    // A returned text holds the transfer back and undefined lets it go on. Say the member saw
    // 15,000 and the service now gives 10,000: the text then reads 'You’d now receive 10,000
    // instead of 15,000.'
    async recheck({ lpId, amount }) {
      const memberships = await dispatch(endpoints.getAllLoyaltyMemberships.initiate(undefined, FRESH)).unwrap();
      // Without a membership the left side is undefined, which matches only if no account number
      // was given. A caller that leaves the number out therefore can't send to an account that has
      // one.
      if (memberships[lpId]?.memberId !== accountNumber) {
        return 'Your linked account has changed. Please check it before you transfer your points.';
      }
      // Where no amount was shown, there is nothing to compare and the rate isn't read.
      if (expectedAmount === undefined) return undefined;
      const details = await dispatch(endpoints.getTransferDetails.initiate({ lpId, amount }, FRESH)).unwrap();
      if (details.amountToTransfer === expectedAmount) return undefined;
      return `The rate changed. You’d now receive ${formatPoints(details.amountToTransfer)} instead of ${formatPoints(expectedAmount)}.`;
    },
  });

  async function executeTransfer({ extraDeviceInfo, configID, activateStatusMatch }: TransferRequest) {
    // Has to come before `submit`, which may call `send` and read the ref.
    device.current = extraDeviceInfo;
    const order = { lpId: lpid, partnerType, amount: transferAmount, configID, activateStatusMatch };
    const result = await submit(order);
    // Both failures are reported, but only a refusal gets the notice below, since with an unknown
    // outcome the points may have moved.
    if (result.kind === 'refused' || result.kind === 'unknown') onError({ error: result.error });
    if (result.kind === 'refused') showRefusal('Your points weren’t transferred', getErrorMessage(result.error));
    // Other results, such as a transfer held back by the recheck, end here without a receipt or a
    // success event.
    if (result.kind !== 'accepted') return;
    showReceipt(`${formatPoints(transferAmount)} points are on their way to ${partnerName}`);
    const metadata = { lpId: lpid, partnerType, transferAmount, activateStatusMatch };
    void trackSuccess({ code: TransferPartnersTrackingEvents.SUCCESSFUL_POINTS_TRANSFER, metadata });
  }

  return {
    executeTransfer,
    transactionId: outcome?.kind === 'accepted' ? outcome.answer?.transactionId : undefined,
    isSuccess: outcome?.kind === 'accepted',
    isUnknown: outcome?.kind === 'unknown',
    hasTransferError: refusal !== undefined,
    /** Only when no points moved. An unknown outcome has a sheet of its own. */
    error: refusal,
    isSubmitting,
  };
}

interface TransferParams extends Omit<PointsTransfer, 'onError' | 'partnerType'> {
  partnerType?: PartnerType;
  activateStatusMatch?: boolean;
  configID?: number;
}

/** A transfer with the device evidence that the fraud check asks for. */
export function useExecuteTransfer(params: TransferParams) {
  const { lpid, transferAmount, partnerType = 'POINTS_DOT_COM', activateStatusMatch = false, configID = 0 } = params;
  const { trackObjectClick, trackError } = useEventTracking();
  // A ref changes at once, whereas state would let a second press before the next render start
  // another transfer.
  const isRunning = useRef(false);
  // Holds the error of a run that threw, for example while the fingerprint was read. Refusals come
  // from `transfer.error` instead.
  const [attempt, setAttempt] = useState<{ isRunning?: boolean; error?: ZelkErrorDetails }>({});
  const metadata = { lpId: lpid, partnerType, transferAmount, activateStatusMatch };

  // Reached in two ways: as `onError` for refused or unknown transfers, and from the handler below
  // when `send` throws.
  function reportFailure({ error }: { error: unknown }) {
    const { code: errorCode, message: errorMessage } = format(error);
    void trackError({
      code: TransferPartnersTrackingEvents.ERROR_POINTS_TRANSFER,
      metadata: { source: 'useExecuteTransfer', ...metadata, errorCode, errorMessage },
    });
  }

  const transfer = usePointsTransfer({ ...params, partnerType, onError: reportFailure });

  // The evidence is complete before anything is submitted. Without a device token the list is
  // empty rather than holding an empty entry.
  async function send() {
    const seonFingerprint = await getSeonFingerprint();
    const token = await deviceToken.get();
    const extraDeviceInfo = { activateStatusMatch, deviceTokens: token ? [token] : [], seonFingerprint };
    await transfer.executeTransfer({ token: null, extraDeviceInfo, configID, activateStatusMatch });
  }

  async function handleExecuteTransfer() {
    if (isRunning.current) return;
    isRunning.current = true;
    void trackObjectClick({ code: TransferPartnersTrackingEvents.TRANSFER_INITIATED, objectType: 'BUTTON', metadata });
    setAttempt({ isRunning: true });
    // Both handlers make this promise resolve, so the lines that release the guard also run after
    // a failure.
    const error = await send().then(
      () => undefined,
      (failure: unknown) => format(failure),
    );
    if (error) reportFailure({ error });
    isRunning.current = false;
    // Ends the run and replaces the last error, with undefined if nothing was thrown.
    setAttempt({ error });
  }

  // Hidden while a new attempt runs, so a retry doesn't show the old failure. An error thrown in
  // the latest attempt goes before an earlier refusal.
  const error = attempt.isRunning ? undefined : (attempt.error ?? transfer.error);
  return {
    handleExecuteTransfer,
    transactionId: transfer.transactionId,
    isSubmitting: Boolean(attempt.isRunning) || transfer.isSubmitting,
    isSuccess: transfer.isSuccess,
    isUnknown: transfer.isUnknown,
    hasTransferError: error !== undefined,
    error,
  };
}
