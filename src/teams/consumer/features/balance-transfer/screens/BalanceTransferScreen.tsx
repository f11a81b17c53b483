import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { QueryView } from '@kit/screen/QueryView';
import { StackActions } from '@react-navigation/native';
import { type ComponentType, useState } from 'react';
import { BalanceTransferProvider, useBalanceTransfer } from '../BalanceTransferProvider';
import { BalanceTransferShell } from '../parts/BalanceTransferShell';
import { OpenTransferNotice } from '../parts/OpenTransferNotice';
import { EXIT_STAGES, STAGES_WITHOUT_BACK, Stage } from '../stages';
import { BalanceTransferTermsSheet } from '../terms/BalanceTransferTermsSheet';
import { AddCardScreen, CardNotFoundScreen, ConfirmBankScreen } from './card-stages';
import { HistoryScreen } from './HistoryScreen';
import { CardNotSupportedScreen, type Exits, IneligibleScreen, SuccessScreen } from './outcomes';
import {
  ConfirmScreen,
  EnterAmountScreen,
  IntroScreen,
  WhatHappensNextActions,
  WhatHappensNextScreen,
} from './transfer-stages';

const SCREENS: Record<Stage, ComponentType<Exits>> = {
  INTRO: IntroScreen,
  INELIGIBLE: IneligibleScreen,
  HISTORY: HistoryScreen,
  ADD_CARD: AddCardScreen,
  CONFIRM_BANK: ConfirmBankScreen,
  CARD_NOT_FOUND: CardNotFoundScreen,
  CARD_NOT_SUPPORTED: CardNotSupportedScreen,
  ENTER_AMOUNT: EnterAmountScreen,
  WHAT_HAPPENS_NEXT: WhatHappensNextScreen,
  CONFIRM: ConfirmScreen,
  SUCCESS: SuccessScreen,
};

type Props = Exits & { onReload: () => void };

function ScreenRouter({ onReload, ...exits }: Props) {
  const { cardId, currentStage, isLoading, error } = useBalanceTransfer();
  if (!currentStage)
    return (
      <>
        <OpenTransferNotice cardId={cardId} />
        <QueryView query={{ isError: !isLoading, error, refetch: onReload }} errorTitle="We couldn’t load your offer" />
      </>
    );
  const Screen = SCREENS[currentStage];
  return <Screen {...exits} />;
}

function HelpButton() {
  const openConcierge = useOpenConcierge();
  const initialMessage = { message: 'how does balance transfer work', shouldSend: false };
  const open = () => openConcierge({ source: 'balance_transfer', initialMessage });
  return (
    <ButtonIcon
      icon="question-circle-regular"
      color="harmony"
      treatment="ghost"
      size="small"
      accessibilityLabel="Help"
      onPress={open}
    />
  );
}

function BalanceTransferFlow({ onExit, ...props }: Props) {
  const { currentStage, canGoBack, goBack, stepIndex, shellActionRails, termsSheet, termsContent } =
    useBalanceTransfer();
  const staysInFlow = canGoBack && !EXIT_STAGES.includes(currentStage);
  const leaveFromAnyStage = useStepBack(staysInFlow, goBack);
  const exit = () => leaveFromAnyStage(onExit);
  return (
    <>
      <BalanceTransferShell
        // Each stage starts scrolled to its top.
        key={currentStage}
        onExit={staysInFlow ? goBack : exit}
        showStepper={stepIndex >= 0}
        actionRails={currentStage === Stage.WHAT_HAPPENS_NEXT ? <WhatHappensNextActions /> : shellActionRails}
        actionRight={<HelpButton />}
        hideBack={STAGES_WITHOUT_BACK.includes(currentStage)}
        hideToolbar={currentStage === Stage.CARD_NOT_FOUND}
      >
        <ScreenRouter {...props} onExit={exit} />
      </BalanceTransferShell>
      {termsContent && <BalanceTransferTermsSheet sheet={termsSheet} content={termsContent} />}
    </>
  );
}

export default function BalanceTransferScreen({ route }: ScreenProps<'BalanceTransferScreen'>) {
  const { cardId } = route.params;
  const { navigation } = useZelkNavigation();
  const exit = useNavigationGoBack();
  const [loadCount, setLoadCount] = useState(0);
  return (
    <BalanceTransferProvider key={`${cardId}/${loadCount}`} cardId={cardId}>
      <BalanceTransferFlow
        onExit={exit}
        onExitToWallet={() => navigation.dispatch(StackActions.popTo('HomeTabs', { screen: 'WalletHome' }))}
        onReload={() => setLoadCount(loadCount + 1)}
      />
    </BalanceTransferProvider>
  );
}
