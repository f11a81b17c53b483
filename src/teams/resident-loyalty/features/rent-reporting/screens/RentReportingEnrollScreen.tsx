import { useProperty } from '@core/features/residence/use-property';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { INNEnrollScreen } from '../parts/INNEnrollScreen';
import { OONEnrollScreen } from '../parts/OONEnrollScreen';

export default function RentReportingEnrollScreen({ route }: ScreenProps<'RentReportingEnroll'>) {
  const { inNetwork } = useProperty();
  return inNetwork ? <INNEnrollScreen title={route.params?.title} /> : <OONEnrollScreen />;
}
