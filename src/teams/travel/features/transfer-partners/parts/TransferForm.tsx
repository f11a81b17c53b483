import { PromptSheet } from '@app/shared/sheets/PromptSheet';
import { TextBlocks } from '@app/teams/platform/features/content/blocks/TextBlocks';
import {
  TransferPartnerScreens,
  TransferPartnersTrackingEvents,
} from '@core/constants/analytics-events/transfer-partner-events';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { useGetTransferDetailsQuery } from '@core/features/transfer-partners/requests';
import { DEFAULT_TRANSFER_INCREMENT, getAmountError } from '@core/features/transfer-partners/rules';
import { transferPartnerStrings } from '@core/features/transfer-partners/texts';
import type { PartnerContent, Transfer, TransferDetails } from '@core/features/transfer-partners/types';
import { useTransferPartnerMembership } from '@core/features/transfer-partners/use-partners';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { PointTransferErrors } from '@core/services/errors/zelk-error-codes';
import { formatPoints } from '@core/services/format/amounts';
import { wholeDigits } from '@core/services/format/decimals';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { answerPrompt, getPrompt } from '@core/services/submission/prompts';
import { useTimestamp } from '@core/services/time/use-time';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { TextEntryWholeNumber } from '@kit/controls/text-entries/TextEntryWholeNumber';
import { HeldBack, LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ConfirmButton, ReviewPage } from '@kit/screen/ReviewPage';
import { ItemRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { describeBonus, isBonusLater } from '../bonus-notice';
import { openLoyaltyEnrollmentSheet } from '../linking-sheets';
import { TRANSFER_CHOICE, useExecuteTransfer } from '../use-points-transfer';
import { useRefetchAt } from '../use-refetch-at';
import { useTrackedError } from '../use-tracked-error';
import { LinkingSheets } from './LinkingSheets';
import { MaintenanceNotice, TransferNotices, TransferPartnerWarning } from './notices';
import { PartnerAccount } from './PartnerAccount';
import { PartnerIcon } from './PartnerIcon';
import { TermsCheckbox } from './TermsCheckbox';

const TITLE = transferPartnerStrings.TRANSFER_POINTS;
const PRESETS = [5000, 10_000, 25_000];

interface Props {
  partner: PartnerContent;
  /** What the form starts with, in place of the least amount. */
  points?: number;
  /** The transfer also activates this status match. */
  statusMatch?: { name: string; configID: number; minimum: number };
  onComplete: (transactionId?: string) => void;
}

/** A whole screen: the form once the account is linked, and the way there until it is. */
export function TransferForm(props: Props) {
  const { partner } = props;
  const { navigateTo } = useZelkNavigation();
  const { status, membership } = useTransferPartnerMembership(partner.lpid);
  const { loyaltyUser, availablePoints, hasLoyaltyUserBasicError, loyaltyUserError, refetch } = useLoyaltyUser();
  if (status === 'linked' && loyaltyUser) {
    return (
      <LinkedTransferForm
        {...props}
        accountNumber={membership?.memberId}
        available={availablePoints}
        defaultIncrement={loyaltyUser.pointTransferIncrement || DEFAULT_TRANSFER_INCREMENT}
      />
    );
  }
  const openPartner = () => navigateTo('TransferPartner', { recordId: partner.id });
  return (
    <Page
      title={TITLE}
      footer={
        (status === 'name-mismatch' || status === 'no-club') && (
          <Button content="Manage account" size="large" behavior="fill" onPress={openPartner} />
        )
      }
    >
      <MaintenanceNotice partner={partner} />
      {status !== 'linked' && <PartnerAccount partner={partner} />}
      {status === 'linked' && !hasLoyaltyUserBasicError && <LoadingRowGroup />}
      {status === 'linked' && hasLoyaltyUserBasicError && (
        <ErrorState title="We couldn’t load your points" onRetry={refetch} error={loyaltyUserError} />
      )}
      {status === 'unlinked' && (
        <EmptyState
          icon="airplane-tilt-regular"
          title={`Link ${partner.shortName} first`}
          text="It takes about a minute, and you only do it once."
          action={{ label: transferPartnerStrings.LINK_ACCOUNT, onPress: openLoyaltyEnrollmentSheet }}
        />
      )}
      <LinkingSheets partner={partner} />
    </Page>
  );
}

interface LinkedProps extends Props {
  accountNumber?: string;
  available: number;
  defaultIncrement: number;
}

function LinkedTransferForm({ partner, points = 0, statusMatch, onComplete, ...account }: LinkedProps) {
  const { accountNumber, available, defaultIncrement } = account;
  const { lpid, partnerType, currencyNameShort } = partner;
  // Whoever goes back to compare partners has chosen the amount already. Another award or status match has its own.
  const form = [TRANSFER_CHOICE, lpid, points, statusMatch?.configID].join(':');
  const { choice: entered, choose: setAmount } = useKeptChoice<number | undefined>(form, undefined);
  const [isTyping, setTyping] = useState(false);
  const [hasAgreed, setAgreed] = useState(false);

  const termsQuery = useGetTransferDetailsQuery({ lpId: lpid, amount: defaultIncrement });
  const terms = termsQuery.currentData;
  const areTermsAwaited = useBriefWait(termsQuery.isLoading);
  const increment = terms?.pointTransferIncrement ?? defaultIncrement;
  const roundUp = (points: number) => Math.ceil(points / increment) * increment;
  const minimum = roundUp(Math.max(increment, statusMatch?.minimum ?? 0));
  const amount = entered ?? Math.max(minimum, roundUp(points));
  const amountError = getAmountError(amount, { minimum, increment, available });
  const preview = useGetTransferDetailsQuery({ lpId: lpid, amount }, { skip: Boolean(amountError) });
  const details = amountError ? undefined : preview.currentData;

  const transfer = useExecuteTransfer({
    lpid,
    partnerType,
    partnerName: partner.name,
    transferAmount: amount,
    expectedAmount: details?.amountToTransfer,
    accountNumber,
    activateStatusMatch: statusMatch !== undefined,
    configID: statusMatch?.configID,
  });
  // The response was lost, but a look-up found the transfer. A form that stayed would invite a second one.
  const [found, setFound] = useState<Transfer>();
  const { lpId: foundLpid = lpid, amount: foundAmount = amount } = found ?? {};
  const isFoundLate = transfer.isUnknown && found !== undefined && foundLpid === lpid && foundAmount === amount;
  const isDone = transfer.isSuccess || isFoundLate;
  const complete = useEffectEvent(() => {
    if (getPrompt()?.kind === 'unknown') answerPrompt(false);
    onComplete(transfer.transactionId ?? found?.transactionId);
  });
  // The receipt takes the place of the screen on top, so whoever has left sees it when they are back.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isDone && isFocused) complete();
  }, [isDone, isFocused]);

  function send() {
    setFound(undefined);
    return transfer.handleExecuteTransfer();
  }

  useTrackedError(preview.error, TransferPartnersTrackingEvents.ERROR_POINTS_TRANSFER_PREVIEW, lpid);
  useTrackedError(
    statusMatch && transfer.error,
    TransferPartnersTrackingEvents.EXECUTE_STATUS_MATCH_ERROR,
    lpid,
    TransferPartnerScreens.STATUS_MATCH_PAGE,
  );

  const isBusy = transfer.isSubmitting || isDone;
  const maximum = available - (available % increment);
  const suggested = [...new Set(PRESETS.map(roundUp))].filter((it) => it >= minimum && it < maximum);
  const presets = [...suggested, ...(maximum >= minimum ? [maximum] : [])];
  // A number that is still being typed is too small or uneven on its way; too large stays too large.
  const shownError = isBusy || (isTyping && amount <= available) ? undefined : amountError;
  const isPricing = !amountError && !details && !preview.isError;
  const isBonusComing = details !== undefined && isBonusLater(details);
  const label = isBonusComing ? transferPartnerStrings.VELLORA_RATE_WARNING : `Transfer ${formatPoints(amount)} points`;

  return (
    <ReviewPage
      title={TITLE}
      leave={isBusy ? 'none' : 'back'}
      confirm={
        <>
          <ConfirmButton
            content={amountError ? TITLE : label}
            offReason={
              amountError ?? ((!details && 'Try again to see what you get') || (!hasAgreed && 'Agree to the terms'))
            }
            isLoading={isBusy || isPricing}
            onPress={send}
          />
          {isBusy && <Secondary.Xs style={styles.centered}>Sending your points. This can take a moment.</Secondary.Xs>}
        </>
      }
    >
      <TransferNotices partner={partner} onFound={setFound} />
      <RowGroup>
        <ItemRow
          leading={<PartnerIcon partner={partner} />}
          title={partner.name}
          mask="note"
          note={accountNumber && `Account ${accountNumber}`}
        />
        {statusMatch && <ItemRow icon="star-regular" title={statusMatch.name} note="Activates with this transfer" />}
      </RowGroup>

      <Box gap="between-md">
        <TextEntryWholeNumber
          label="Points to transfer"
          value={amount ? formatPoints(amount) : ''}
          onChangeText={(text) => setAmount(Number(wholeDigits(text).slice(0, 8)))}
          onFocus={() => setTyping(true)}
          onBlur={() => setTyping(false)}
          isDisabled={isBusy}
          hasError={Boolean(shownError)}
          helperText={`${formatPoints(available)} available · In steps of ${formatPoints(increment)}`}
        />
        <View style={styles.presets}>
          {presets.map((preset) => (
            <ChipSelect
              key={preset}
              content={preset === maximum ? 'Max' : formatPoints(preset)}
              isSelected={preset === amount}
              isDisabled={isBusy}
              onPress={() => setAmount(preset)}
            />
          ))}
        </View>
      </Box>

      {/* It stays while another amount is typed and priced, or the checkbox below would move from under the finger. */}
      <BonusBanner
        details={details ?? terms}
        amount={details && amount}
        currency={currencyNameShort}
        refetch={() => {
          void termsQuery.refetch();
          if (details) void preview.refetch();
        }}
      />
      {!amountError && !details && preview.isError ? (
        <ErrorState
          title="We couldn’t get the transfer rate"
          onRetry={preview.refetch}
          error={preview.error}
          isRetrying={preview.isFetching}
        />
      ) : (
        <RowGroup>
          <Box py="padding-xl" {...liveRegion}>
            <Announcement>
              {details && `You’ll get ${formatPoints(details.amountToTransfer)} ${currencyNameShort}`}
            </Announcement>
            <ValueLine
              label={transferPartnerStrings.ZELK_POINTS}
              value={amountError ? '—' : `−${formatPoints(amount)}`}
            />
            <ValueLine
              label="You’ll get"
              value={
                isPricing ? (
                  <Skeleton width={110} height={26} />
                ) : (
                  <Strong.Md tabular>
                    {details ? `${formatPoints(details.amountToTransfer)} ${currencyNameShort}` : '—'}
                  </Strong.Md>
                )
              }
            />
          </Box>
        </RowGroup>
      )}

      {/* The partner's bonus would push the checkbox away. */}
      <HeldBack isWaiting={areTermsAwaited} gap="between-2xs">
        <Strong.Xxs>Terms</Strong.Xxs>
        {statusMatch && <TextBlocks blocks={partner.statusMatch?.terms} />}
        <Secondary.Xs>{partner.transferTerms}</Secondary.Xs>
        <TermsCheckbox
          label="I understand that this transfer is final"
          isChecked={hasAgreed}
          isDisabled={isBusy}
          onChange={setAgreed}
        />
      </HeldBack>
      <TransferErrorSheet partner={partner} error={transfer.error} />
    </ReviewPage>
  );
}

interface BonusProps {
  details?: TransferDetails;
  amount?: number;
  currency: string;
  refetch: () => unknown;
}

function BonusBanner({ details, amount, currency, refetch }: BonusProps) {
  const now = useTimestamp({ every: 60_000 });
  useRefetchAt(details?.previewTransferBonus?.bonusStartTime, refetch);
  const notice = details && describeBonus(details, { amount, currency, now });
  return notice && <TransferPartnerWarning maintenanceAlert={notice} />;
}

function describeFailure({ code, message, humanReadableMessage }: ZelkErrorDetails) {
  if (code === PointTransferErrors.TRANSFER_IN_PROGRESS) {
    return 'Another transfer is still in progress. Try again once it’s finished.';
  }
  return `${humanReadableMessage ? message : 'Please try again in a moment.'} No points were moved.`;
}

function TransferErrorSheet({ partner, error }: { partner: PartnerContent; error?: ZelkErrorDetails }) {
  const { handleError } = useErrorHandler();
  const [sheet, setSheet] = useState({ show: false, text: '' });
  const close = () => setSheet({ ...sheet, show: false });

  const report = useEffectEvent((failure: ZelkErrorDetails) => {
    setSheet({ show: true, text: describeFailure(failure) });
    handleError({
      error: failure,
      trackingCode: TransferPartnersTrackingEvents.ERROR_POINTS_TRANSFER,
      trackingScreen: TransferPartnerScreens.TRANSFER_PARTNER,
      additionalMetadata: { lpId: partner.lpid, partnerType: partner.partnerType ?? 'UNKNOWN', name: partner.name },
      shouldShowToast: false,
    });
  });
  useEffect(() => {
    if (error) report(error);
  }, [error]);

  return (
    <PromptSheet
      {...sheet}
      close={close}
      title="Your transfer didn’t go through"
      action={{ content: 'OK', onPress: close }}
    />
  );
}

const styles = StyleSheet.create({
  presets: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  centered: { textAlign: 'center' },
});
