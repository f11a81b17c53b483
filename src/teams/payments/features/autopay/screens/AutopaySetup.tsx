/*
 * Leads to the form that sets up or changes autopay, or explains why there is none. The checks run
 * from the outside in: a fresh read of the autopay, a pause on payments, whether the home allows
 * autopay, then fees, ledger and wallet, and at last how much of the rent the roommates have
 * taken. Each step renders the next only when its own answer is in, so the form can count on all
 * of them. A step that fails shows a retry that repeats what it was waiting for.
 */
import { useKeptDraft } from '@app/shared/forms/use-kept-draft';
import { usePaymentsPausedReason } from '@app/shared/home/use-payment-buttons';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { selectAutopayState } from '@core/features/autopay/state';
import { AUTOPAY_SPLIT_MESSAGES } from '@core/features/autopay/texts';
import type { AutopayConfig } from '@core/features/autopay/types';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { selectHasLedger, selectLedger, selectLoadingLedgerError } from '@core/features/pay-rent/selectors';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { inNetworkSelector, selectResidentUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { getNumberWithOrdinal } from '@core/services/format/shared-formatters';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { showToast } from '@kit/toasts/show-toast';
import { StackActions } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { useFeeRules } from '../../fees/use-fee-rules';
import { CorvantaAutopaySetupContent } from '../parts/CorvantaAutopaySetupContent';
import { NoAutopay } from '../parts/NoAutopay';
import { NotLoaded } from '../parts/NotLoaded';
import { OtherAutopays } from '../parts/OtherAutopays';
import { useAutopayFormatting } from '../rules';
import { AutopayFormContext, useAutopayForm } from '../use-corvanta-autopay';
import { useFreshAutopay } from '../use-fresh-autopay';
import { useStartOver } from '../use-save-autopay';

const Frame = ({ children }: { children: ReactNode }) => (
  <Page title="Autopay" action={<OtherAutopays />}>
    {children}
  </Page>
);

function Unavailable(texts: { title: string; text: string }) {
  const goBack = useNavigationGoBack();
  return (
    <Frame>
      <EmptyState {...texts} icon="calendar-check-regular" action={{ label: 'Got it', onPress: goBack }} />
    </Frame>
  );
}

/**
 * A new autopay that isn't ACTIVE after saving is reported as a saved share, not as being on,
 * since it may still wait for others in the household.
 */
function savedMessage({ status }: AutopayConfig, isChange: boolean) {
  if (isChange) return 'Your autopay was updated';
  return status === 'ACTIVE' ? 'Autopay is on' : 'Your share is saved';
}

/**
 * All hooks run before the first return, so the form exists even if one of the explanations ends
 * up being shown.
 */
function SetupForm({ startOver }: { startOver: () => void }) {
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  const { formatResidentName } = useAutopayFormatting();
  // The receipt gets a callback that pops back to AutopaySettings, so the finished form doesn't
  // stay in the stack.
  const form = useAutopayForm((saved, isChange) => {
    showToast({ title: savedMessage(saved, isChange), type: 'positive', animationType: 'TOP', duration: 3000 });
    showReceipt(undefined, () => navigation.dispatch(StackActions.popTo('AutopaySettings')));
  }, startOver);
  useKeptDraft(form.keep);

  // The sum of what the roommates pay. At 60 and 40 it is 100, nothing is left for this member,
  // and the form is skipped; at 40 the form opens if any type is on offer.
  const { otherMembersConfigs, autopaySplitPercentagePending: taken } = form.household;
  if (form.offeredTypes.length > 0 && taken < 100) {
    return (
      <AutopayFormContext value={form}>
        <CorvantaAutopaySetupContent />
      </AutopayFormContext>
    );
  }
  if (taken < 100) {
    return <Unavailable title="Autopay isn’t available" text="Your property doesn’t allow split autopay." />;
  }
  // Reached only with the rent fully taken. One roommate at 100 percent is named along with their
  // day; with 60 and 40 nobody matches, and the text speaks of the others together.
  const payer = otherMembersConfigs.find(({ percentageOfBalance }) => percentageOfBalance === 100);
  if (!payer) {
    return <Unavailable title="Your rent is covered" text={`${AUTOPAY_SPLIT_MESSAGES.otherMembersSetup(taken)}.`} />;
  }
  const name = formatResidentName(payer.resident?.firstName, payer.resident?.lastName);
  const day = getNumberWithOrdinal(payer.paymentDayOfMonth ?? 1);
  return <Unavailable title="Your rent is covered" text={AUTOPAY_SPLIT_MESSAGES.roommateFullAutopay(name, day)} />;
}

/** Nobody authorizes a monthly charge before it is known which methods the property takes, and for what fee. */
function SetupWithMethods() {
  const dispatch = useAppDispatch();
  // The key belongs to SetupForm: when it changes, React discards the form with its state and
  // mounts a new one.
  const { key, startOver } = useStartOver();
  const fees = useFeeRules();
  const { loadingWallet, walletError, bankAccounts, creditCards, refetchZelkWallet } = useWallet();
  const hasLedger = useSelector(selectHasLedger);
  // An error counts only without a ledger; one that was loaded before is still good enough for the
  // form.
  const hasLedgerFailed = useSelector(selectLoadingLedgerError) && !hasLedger;
  const { failure: ledgerError } = useSelector(selectLedger);
  // Likewise, a wallet error doesn't matter while there are accounts or cards to choose from.
  const hasWalletFailed = Boolean(walletError) && !loadingWallet && bankAccounts.length + creditCards.length === 0;
  useLoad(!hasLedger, () => dispatch(tenantLedgerGet()));

  // Repeats just the requests that failed, leaving alone what has loaded or is still under way.
  function retry() {
    if (fees.hasFailed) void fees.retry();
    if (hasLedgerFailed) void dispatch(tenantLedgerGet());
    if (hasWalletFailed) void refetchZelkWallet();
  }

  if (fees.isKnown && hasLedger && !loadingWallet && !hasWalletFailed)
    return <SetupForm key={key} startOver={startOver} />;
  return (
    <Frame>
      <NotLoaded
        hasFailed={fees.hasFailed || hasLedgerFailed || hasWalletFailed}
        error={fees.error ?? (hasLedgerFailed ? ledgerError : walletError)}
        onRetry={retry}
      />
    </Frame>
  );
}

/** States as a fact only what the service has said: without its setting, a home that offers autopay looks the same. */
function NotOffered({ onRetry }: { onRetry: () => unknown }) {
  const dispatch = useAppDispatch();
  const home = useSelector(selectResidentUnit);
  // A link may be about the home that the member has chosen on another device.
  useLoad(true, () => dispatch(getCurrentUnitAndDetails()));
  // An unknown home, a mortgage, or a home outside the network gets the general invitation. The
  // comparison with false is deliberate in effect: a missing inNetwork doesn't count as being
  // outside.
  if (!home || home.inNetwork === false || home.isMortgage) {
    return (
      <Frame>
        <NoAutopay
          title="Autopay for your home"
          text="Choose an amount and a day, and we’ll make your payment every month."
        />
      </Frame>
    );
  }
  // Only an explicit false is a refusal. A missing setting falls through to the error state, which
  // says that the answer isn't known.
  if (home.parameters?.AUTOPAY_ALLOW_AUTOPAYMENTS?.value === false) {
    return <Unavailable title="Autopay isn’t available" text="Autopay isn’t offered for your home." />;
  }
  return (
    <Frame>
      <ErrorState
        title="We couldn’t tell whether your home offers autopay"
        text="Please try again later, or ask your property."
        onRetry={onRetry}
        error={undefined}
      />
    </Frame>
  );
}

/** Sets up autopay, or changes the one that the member has. */
export default function AutopaySetup() {
  const dispatch = useAppDispatch();
  const { status, error, retry } = useFreshAutopay();
  const { isAutopayAllowed } = useSelector(selectAutopayState);
  const isInNetwork = useSelector(inNetworkSelector);
  const pausedReason = usePaymentsPausedReason();
  // Has to come first, because the settings read below mean little until the fresh read has
  // succeeded.
  if (status !== 'loaded') {
    return (
      <Frame>
        <NotLoaded hasFailed={status === 'failed'} error={error} onRetry={retry} />
      </Frame>
    );
  }
  if (isInNetwork && pausedReason) return <Unavailable title="Autopay isn’t available" text={pausedReason} />;
  if (isAutopayAllowed) return <SetupWithMethods />;
  // The home is fetched again before the autopay, since whether autopay is allowed may depend on
  // it.
  return <NotOffered onRetry={() => dispatch(getCurrentUnitAndDetails()).then(retry)} />;
}
