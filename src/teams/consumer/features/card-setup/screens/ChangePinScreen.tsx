import { PageContent, PageFrame } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { skipToken } from '@reduxjs/toolkit/query';
import { IssuerPage } from '../parts/IssuerPage';
import { NoCard, SkipButton } from '../parts/SetupPage';
import { useGetCardPinPageQuery } from '../requests';
import { useSetupStep } from '../use-setup-step';

export default function ChangePinScreen() {
  const step = useSetupStep('ChangePinScreen');
  const { cardId, isOnboarding, finish } = step;
  const query = useGetCardPinPageQuery(cardId ? { cardId } : skipToken);
  if (!cardId) return <NoCard step={step} />;
  return (
    <PageFrame
      title="Card PIN"
      leave="close"
      keepsBottomInset
      testID="card-pin"
      footer={isOnboarding && <SkipButton step={step} />}
    >
      {query.currentData ? (
        <IssuerPage source={{ uri: query.currentData.url }} label="PIN form" onExit={() => void finish()} />
      ) : (
        <PageContent>
          <QueryView query={query} errorTitle="We couldn’t open PIN setup" />
        </PageContent>
      )}
    </PageFrame>
  );
}
