import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Page, type PageProps } from '@kit/screen/Page';
import { useEquinoxFlow } from '../../gym/flow/flow';

/** A step of the sign-up. Its back button leads to the step before, and from the first one out of the sign-up. */
export function StepPage(page: Omit<PageProps, 'leave' | 'onLeave' | 'title'>) {
  const { goToPreviousStep } = useEquinoxFlow();
  const leave = useNavigationGoBack();
  return (
    <Page
      {...page}
      title="Join Equinox"
      onLeave={() => {
        if (!goToPreviousStep()) leave();
      }}
    />
  );
}
