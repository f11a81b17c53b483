import { useSetFsEventPageMount } from '@core/services/events/feature-events';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { VelloraScreens } from '../events';
import { VelloraSheet } from '../hub/VelloraSheet';

export default function VelloraEntry() {
  useSetFsEventPageMount('viewed-screen', { screen: VelloraScreens.VELLORA_LANDING_PAGE });
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <VelloraSheet />
    </ThemeProvider>
  );
}
