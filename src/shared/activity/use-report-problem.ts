import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import { DisputeFlowType } from '@core/features/zelk-card/vocabulary';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showAlert } from '@platform/alert';
import { useTask } from '../tasks/use-task';
import { type DisputeFlow, useGetDisputeWebViewTokenMutation } from './requests';

/** Hands a disputed card transaction to the concierge or the dispute page, whichever the service names when asked. */
export function useReportProblem(getFlow: () => Promise<DisputeFlow>) {
  const { navigation, moveOnTo } = useZelkNavigation();
  const openConcierge = useOpenConcierge();
  const [getToken] = useGetDisputeWebViewTokenMutation();
  const opening = useTask();

  async function openFlow() {
    const { disputeFlowType, disputeFlowData } = await getFlow();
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
    reportProblem: () =>
      opening.run(() =>
        openFlow().catch((failure: unknown) =>
          showAlert('Unable to report a problem', getErrorMessage(failure, 'Please try again later.')),
        ),
      ),
    isOpening: opening.isRunning,
  };
}
