import type { PlainRouteName } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Paragraph } from '@kit/typography/families';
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
      <Paragraph.Sm color="element/foreground/content/on-surface-alternate">{text}</Paragraph.Sm>
      <Button content={label} behavior="fill" onPress={begin} />
    </>
  );
}
