import { VelloraScreens } from '@core/features/member-day/events';
import { useSetFsEventPageMount } from '@core/services/events/feature-events';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { VelloraSheet } from '../hub/VelloraSheet';

export default function VelloraEntry() {
  useSetFsEventPageMount('viewed-screen', { screen: VelloraScreens.VELLORA_LANDING_PAGE });
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <VelloraSheet />
    </ThemeProvider>
  );
}
