import { fsEvent } from '@core/services/events/feature-events';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useEffect } from 'react';
import { VelloraScreens } from '../events';
import { VelloraSheet } from '../hub/VelloraSheet';

export default function VelloraEntry() {
  useEffect(() => fsEvent('viewed-screen', { screen: VelloraScreens.VELLORA_LANDING_PAGE }), []);
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <VelloraSheet />
    </ThemeProvider>
  );
}
