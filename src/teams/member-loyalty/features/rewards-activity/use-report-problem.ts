import {
  useGetCardTransactionDisputeFlowMutation,
  useGetDisputeWebViewTokenMutation,
} from '@app/shared/activity/requests';
import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import type { RewardsActivityEntry } from '@core/features/loyalty/types';
import { DisputeFlowType } from '@core/features/zelk-card/vocabulary';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showAlert } from '@platform/alert';

/** Hands a disputed card transaction to the concierge or the dispute page, whichever the card service names. */
export function useReportProblem({ cardId, transactionId }: Pick<RewardsActivityEntry, 'cardId' | 'transactionId'>) {
  const { navigation, moveOnTo } = useZelkNavigation();
  const openConcierge = useOpenConcierge();
  const [getFlow, flow] = useGetCardTransactionDisputeFlowMutation();
  const [getToken, token] = useGetDisputeWebViewTokenMutation();

  async function openFlow() {
    if (!cardId || !transactionId) return;
    const { disputeFlowType, disputeFlowData } = await getFlow({ cardId, transactionId }).unwrap();
    if (!navigation.isFocused()) return;
    if (disputeFlowType === DisputeFlowType.CHATBOT) {
      const initialMessage = { message: disputeFlowData.prefilledMessage ?? '', shouldSend: true };
      return openConcierge({ source: 'dispute', shouldOpenNewConversation: true, initialMessage });
    }
    const { webviewUrl } = disputeFlowData;
    if (disputeFlowType !== DisputeFlowType.WEBVIEW || !webviewUrl)
      throw new Error('The dispute has no web page to open');
    const { accessToken } = await getToken().unwrap();
    moveOnTo('DisputeWebView', { webviewUrl, jwt: accessToken });
  }

  return {
    reportProblem: () => openFlow().catch(() => showAlert('Unable to report a problem', 'Please try again later.')),
    isOpening: flow.isLoading || token.isLoading,
  };
}
