import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Page, type PageProps } from '@kit/screen/Page';
import { useSpaFlow } from '../flow';

/** A step of the booking. Its back button leads to the step before, and from the first one out of the booking. */
export function StepPage(page: Omit<PageProps, 'leave' | 'onLeave' | 'title'>) {
  const { goToPreviousStep } = useSpaFlow();
  const leave = useNavigationGoBack();
  return (
    <Page
      {...page}
      title="Book a spa treatment"
      onLeave={() => {
        if (!goToPreviousStep()) leave();
      }}
    />
  );
}
