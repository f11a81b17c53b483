import { IssuerPage } from '@app/teams/consumer/features/card-page/parts/IssuerPage';
import { zelkCardServicingApi } from '@core/features/zelk-card/requests';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { PageFrame } from '@kit/screen/Page';
import { useEffect } from 'react';
import { useDispatch } from 'react-redux';

export default function DisputeWebView({ route }: ScreenProps<'DisputeWebView'>) {
  const { webviewUrl, jwt } = route.params;
  const dispatch = useDispatch();
  const goBack = useNavigationGoBack();
  // However the member leaves, they may have opened a dispute.
  useEffect(() => () => void dispatch(zelkCardServicingApi.util.invalidateTags(['cardTransactions'])), [dispatch]);
  return (
    <PageFrame title="Report a problem" leave="close" testID="card-dispute">
      {/* In a form field, the token stays out of the address and the history. */}
      <IssuerPage source={{ uri: webviewUrl, form: { token: jwt } }} label="Dispute form" onExit={goBack} />
    </PageFrame>
  );
}
