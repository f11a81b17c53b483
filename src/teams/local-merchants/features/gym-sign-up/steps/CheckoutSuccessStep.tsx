import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import type { SignUpBenefit } from '@core/features/gym/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonRow } from '@kit/controls/buttons/ButtonRow';
import { ResultPage } from '@kit/screen/ResultPage';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useEquinoxBenefits } from '../../gym/content';
import type { SignUpBonusOption } from '../../gym/flow/bonuses';
import { useEquinoxFlow } from '../../gym/flow/flow';
import { CutoutDivider, SignUpBenefits } from '../../gym/parts/SignUpBenefits';
import { PaymentSection } from '../checkout/PaymentSection';

function useCheckoutSuccessActionHandlers() {
  const { navigateTo } = useZelkNavigation();
  const { isLinked, linkStatusVariant, openManageSheet } = useEquinoxSignUpState();
  // The new membership can be managed once its details have been read. By then, "Manage" would come in under the finger.
  const isManageLoading = useBriefWait(linkStatusVariant === 'signup');
  return {
    onBackToFitness: () => navigateTo('HomeTabs', { screen: 'NeighborhoodHome', params: { category: 'fitness' } }),
    onManageAccount: isLinked || isManageLoading ? openManageSheet : undefined,
    isManageLoading,
  };
}

interface ActionsProps {
  onBackToFitness: () => void;
  onManageAccount?: () => void;
  isManageLoading?: boolean;
}

export const CheckoutSuccessActions = ({ onBackToFitness, onManageAccount, isManageLoading }: ActionsProps) => (
  <ButtonRow>
    <Button
      content="Back to fitness"
      size="large"
      behavior="fill"
      color={onManageAccount ? 'secondary' : 'primary'}
      onPress={onBackToFitness}
    />
    {onManageAccount && (
      <Button content="Manage" size="large" behavior="fill" isLoading={isManageLoading} onPress={onManageAccount} />
    )}
  </ButtonRow>
);

interface BenefitProps {
  benefits: readonly SignUpBenefit[];
  selectedBonus?: Partial<SignUpBonusOption>;
}

export const BenefitSection = ({ benefits, selectedBonus }: BenefitProps) => (
  <Box gap="between-md">
    <Heading.Sm>Select Zelk sign-up benefit</Heading.Sm>
    <Box bg="element/background/container-high" radius="radius-md" p="padding-3xl" gap="between-2xs">
      <Strong.Xs>{selectedBonus?.title ?? 'Complimentary spa session'}</Strong.Xs>
      <Secondary.Sm>{selectedBonus?.description ?? 'Enjoy a complimentary service at The Spa.'}</Secondary.Sm>
    </Box>
    {benefits.length > 0 && (
      <>
        <CutoutDivider />
        <SignUpBenefits benefits={benefits} />
      </>
    )}
  </Box>
);

export function CheckoutSuccessStep() {
  const { stepData } = useEquinoxFlow();
  const actions = useCheckoutSuccessActionHandlers();
  const { benefits } = useEquinoxBenefits();
  const { checkoutResult, selectedBonus, selectedLocation } = stepData;
  if (!checkoutResult) return null;
  return (
    <ResultPage
      status="success"
      title="Welcome to Equinox"
      text={`Your membership at ${selectedLocation?.name ?? 'your club'} is set.`}
      onDone={actions.onBackToFitness}
      footer={<CheckoutSuccessActions {...actions} />}
    >
      <PaymentSection {...checkoutResult} />
      <BenefitSection benefits={benefits} selectedBonus={selectedBonus} />
    </ResultPage>
  );
}
