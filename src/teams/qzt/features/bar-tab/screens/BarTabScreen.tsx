import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { displayMethod } from '@app/shared/wallet/method-display';
import { PayWithSection } from '@app/shared/wallet/PayWith';
import { useCardChoice } from '@app/shared/wallet/use-card-choice';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import { useAppDispatch } from '@core/features/store/hooks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { closeAttempts, getAttempts } from '@core/services/submission/open-attempts';
import { acceptAnyAnswer } from '@core/services/submission/outcome';
import { useSubmission } from '@core/services/submission/use-submission';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { showToast } from '@kit/toasts/show-toast';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { earningNoteOf } from '../../dining-checkout/earning-note';
import { keepTabCard } from '../../dining-checkout/tab-card';
import { EXISTING_OPEN_TAB_CODE, findOpenTabMessage, getOpenTabErrorMessage } from '../errors';
import { type BarCode, useGetBarTabQuery, useOpenBarTabMutation } from '../requests';

/** The check takes this screen's place, so Back doesn't offer to open the tab again. */
function useShowCheck() {
  const { navigation } = useZelkNavigation();
  return (orderId?: string) => navigation.replace('DiningCheckoutStack', { orderId });
}

const nameSubmission = ({ revenueCenterId }: BarCode) => `bar-tab:${revenueCenterId}`;

interface Opening {
  cardId: number;
}

interface OpenTabProps {
  bar: BarCode;
  merchantName: string;
  /** The member has a tab, and the bar knows which. */
  onAlreadyOpen: () => void;
}

function OpenTab({ bar, merchantName, onAlreadyOpen }: OpenTabProps) {
  const showCheck = useShowCheck();
  const dispatch = useAppDispatch();
  const { card, cardProblem, payWith } = useCardChoice('dining', { purchaseId: nameSubmission(bar) });
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const [openTab] = useOpenBarTabMutation();
  const { error, setError, begin } = useCheckoutError(undefined, { cardId: card?.id, details: undefined });
  const { submit, isSubmitting } = useSubmission({
    name: nameSubmission(bar),
    send(content: BarCode & Opening, { headers, pin }) {
      pin<Opening>({ cardId: content.cardId });
      return openTab({ ...content, headers }).unwrap();
    },
    readAnswer: acceptAnyAnswer,
    describe: () => `A tab at ${merchantName}${card ? ` with ${displayMethod(card).title}` : ''}`,
    resends: 1,
    isOnceOnly: true,
  });

  function leadOn(orderId?: string) {
    // Its check may not load.
    showToast({ title: `Your tab at ${merchantName} is open`, type: 'positive' });
    showReceipt(undefined, () => (orderId ? showCheck(orderId) : onAlreadyOpen()));
  }

  async function confirm() {
    if (!card || !begin()) return;
    const result = await submit({ ...bar, cardId: card.id });
    if (result.kind === 'accepted') {
      const orderId = result.answer?.orderId;
      if (orderId) keepTabCard({ orderId, cardId: card.id });
      dispatch(clearFormDrafts(nameSubmission(bar)));
      return leadOn(orderId);
    }
    if (result.kind !== 'refused') return;
    if (result.error.code === EXISTING_OPEN_TAB_CODE) return leadOn();
    const message = getOpenTabErrorMessage(result.error);
    setError(message);
    showRefusal(`Your tab at ${merchantName} isn’t open`, message);
  }

  return (
    <Page
      testID="bar-tab"
      heading="Open a tab"
      description={`Order at ${merchantName}’s bar, and pay here whenever you’re ready. We charge your card only then.`}
      footer={
        <ConfirmButton
          content="Open tab"
          error={error}
          isLoading={isSubmitting || payWith.isLoading}
          offReason={cardProblem}
          onPress={() => void confirm()}
        />
      }
    >
      <PayWithSection {...payWith} noteOf={earningNoteOf} />
    </Page>
  );
}

/** Where a bar's QR code leads: to the member's open tab there, or to a new one. */
export default function BarTabScreen({ route }: ScreenProps<'BarTab'>) {
  const { revenueCenterId, token = '' } = route.params;
  const bar = { revenueCenterId, token };
  const { currentData: tab, error, isFetching, refetch } = useGetBarTabQuery(bar);
  const dispatch = useAppDispatch();
  const showCheck = useEffectEvent(useShowCheck());
  const hasTab = tab?.code === EXISTING_OPEN_TAB_CODE;
  const isFocused = useIsFocused();
  useEffect(() => {
    // What an attempt may have opened is paid by now. Kept, its key would bring that tab back in place of a new one.
    if (tab && !hasTab) closeAttempts(nameSubmission(bar));
  }, [tab, hasTab]);
  useEffect(() => {
    if (!hasTab || !isFocused) return;
    // The tab that an attempt may have opened is here. Kept, its key would reopen this one once it is paid.
    const [attempt] = getAttempts(nameSubmission(bar));
    const { cardId } = (attempt?.pinned ?? {}) as Partial<Opening>;
    if (tab.orderId && cardId) keepTabCard({ orderId: tab.orderId, cardId });
    closeAttempts(nameSubmission(bar));
    // The next tab starts anew, without the card that was chosen for this one.
    dispatch(clearFormDrafts(nameSubmission(bar)));
    // Where the bar doesn't say which order it is, the check that is open now shows.
    showCheck(tab.orderId);
  }, [hasTab, isFocused]);

  function renderPending() {
    if (!error) return <LoadingRows />;
    const message = findOpenTabMessage(error);
    if (!message) {
      return <ErrorState title="We couldn’t open this tab" onRetry={refetch} error={error} isRetrying={isFetching} />;
    }
    return <EmptyState icon="qr-code-regular" title="Scan the code again" text={message} />;
  }

  if (tab && !hasTab) return <OpenTab bar={bar} merchantName={tab.merchantName} onAlreadyOpen={refetch} />;
  return <Page title="Bar tab">{renderPending()}</Page>;
}
