import { createStack } from '@app/navigation/create-stack';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { CardAutopayFlowProvider, useCardAutopayFlow } from '../CardAutopayFlowProvider';
import { CardAutopayRoutes } from '../rules';
import { ActiveStep, AmountStep, ConfirmStep, PayFromStep, SuccessStep } from './steps';

const Stack = createStack();

/** Once saved, only the result remains, so the browser's history can't bring back a step that led to it. */
const CardAutopayNavigator = ({ isOn, isSaved }: { isOn: boolean; isSaved: boolean }) => (
  <Stack.Navigator
    initialRouteName={isOn ? CardAutopayRoutes.Active : CardAutopayRoutes.Amount}
    screenOptions={{ headerShown: false }}
  >
    {isSaved ? (
      <Stack.Screen name={CardAutopayRoutes.Success} component={SuccessStep} />
    ) : (
      <>
        <Stack.Screen name={CardAutopayRoutes.Active} component={ActiveStep} />
        <Stack.Screen name={CardAutopayRoutes.Amount} component={AmountStep} />
        <Stack.Screen name={CardAutopayRoutes.PayFrom} component={PayFromStep} />
        <Stack.Screen name={CardAutopayRoutes.Confirm} component={ConfirmStep} />
      </>
    )}
  </Stack.Navigator>
);

function CardAutopayFlowBody() {
  const { start, saved, startError, isBootstrapLoading, reload } = useCardAutopayFlow();
  if (start) return <CardAutopayNavigator isOn={start.autopay !== undefined} isSaved={saved !== undefined} />;
  return (
    <Page title="Autopay">
      <QueryView
        query={{ isError: !isBootstrapLoading, error: startError, refetch: reload }}
        errorTitle="We couldn’t load your autopay"
        loading={<LoadingRowGroup count={3} />}
      />
    </Page>
  );
}

export default function CardAutopayScreen({ route }: ScreenProps<'CardAutopayScreen'>) {
  const cardId = route.params?.cardId ?? '';
  return (
    <CardAutopayFlowProvider key={cardId} cardId={cardId}>
      <CardAutopayFlowBody />
    </CardAutopayFlowProvider>
  );
}
