import type { PlainRouteName } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { OnboardingTabEvents, trackOnboarding } from '../events';
import type { OnboardingActionType } from '../steps';

interface Props {
  actionType: OnboardingActionType;
  text: string;
  label: string;
  screen: PlainRouteName;
}

/** What a step is good for, and the one press that begins it. */
export function StepAction({ actionType, text, label, screen }: Props) {
  const { navigateTo } = useZelkNavigation();

  function begin() {
    trackOnboarding(OnboardingTabEvents.CLICK_ONBOARDING_CTA, { actionType });
    navigateTo(screen);
  }

  return (
    <>
      <Secondary.Sm>{text}</Secondary.Sm>
      <Button content={label} behavior="fill" onPress={begin} />
    </>
  );
}
