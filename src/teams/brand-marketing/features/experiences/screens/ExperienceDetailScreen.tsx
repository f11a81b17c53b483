/*
 * Connects the experience detail to navigation: the route supplies the id and an optional first
 * choice, and the ways back and on to checkout are handed down as callbacks. Checkout is opened
 * without params, because that screen reads the member's choice from the store.
 */
import { BrandUpdateContainer } from '@app/shared/app-update/BrandUpdateContainer';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { ExperienceDetailContent } from '../detail/ExperienceDetailContent';

export default function ExperienceDetailScreen({ route }: ScreenProps<'ExperienceDetail'>) {
  const { navigateTo } = useZelkNavigation();
  const goBack = useGoBack();
  return (
    <BrandUpdateContainer screenName="ExperienceDetail">
      <ThemeProvider colorOptions={{ context: 'vellora' }}>
        <ExperienceDetailContent
          experienceId={route.params.id}
          initialChoice={route.params.choice}
          onNavigateBack={goBack}
          onNavigateToCheckout={() => navigateTo('ExperienceCheckoutV2')}
        />
      </ThemeProvider>
    </BrandUpdateContainer>
  );
}
