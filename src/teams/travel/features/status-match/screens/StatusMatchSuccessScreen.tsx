import type { PartnerContent } from '@core/features/transfer-partners/types';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { useEffect } from 'react';
import { PartnerLoader } from '../../transfer-partners/parts/PartnerLoader';
import { useStatusMatch } from '../use-status-match';

function Received({ text }: { text?: string }) {
  const { popToTop, canGoBack } = useZelkNavigation();
  const goHome = useNavigationGoBack();
  return (
    <ResultPage
      status="success"
      title="Benefit request received"
      text={text || undefined}
      onDone={() => (canGoBack() ? popToTop() : goHome())}
    />
  );
}

/** After a link or a reload, only the service knows whether there is a request. */
function VerifiedRequest({ partner: { id: recordId, lpid } }: { partner: PartnerContent }) {
  const { navigation } = useZelkNavigation();
  const { isHeld, nextStep, error, isFetchingDetails } = useStatusMatch(lpid);
  const hasNoRequest = !isHeld && !isFetchingDetails && (nextStep !== 'loading' || error !== undefined);
  useEffect(() => {
    if (hasNoRequest) navigation.replace('StatusMatchPage', { recordId });
  }, [hasNoRequest, navigation, recordId]);
  if (isHeld) return <Received />;
  return (
    <Page leave="close">
      <LoadingRowGroup />
    </Page>
  );
}

export default function StatusMatchSuccessScreen({ route }: ScreenProps<'StatusMatchSuccess'>) {
  const { recordId, confirmationText } = route.params;
  // The form always passes a text, if only an empty one; a link can't.
  if (confirmationText !== undefined) return <Received text={confirmationText} />;
  return <PartnerLoader recordId={recordId}>{(partner) => <VerifiedRequest partner={partner} />}</PartnerLoader>;
}
