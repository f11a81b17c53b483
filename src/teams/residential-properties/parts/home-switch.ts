import useAutopay from '@app/shared/home/use-autopay';
import { isAutopaySetUp } from '@core/features/autopay/selectors';
import { formatHome } from '@core/features/residence/address';
import { selectUnitUuid } from '@core/features/residence/selectors';
import type { ResidentUnit } from '@core/features/residence/types';
import { useLoad } from '@core/features/store/use-load';
import { useSelector } from 'react-redux';

/** For whoever moves out: another current home doesn't end the autopay of the one before. Undefined without any. */
export function useStayingAutopay(): string | undefined {
  const { autopayConfig, getAutopayConfiguration } = useAutopay();
  useLoad(useSelector(selectUnitUuid), getAutopayConfiguration);
  return isAutopaySetUp(autopayConfig) ? 'Its autopay stays on until you turn it off.' : undefined;
}

/** What connecting a home does to the current one; empty where there is none. */
export function describeHomeSwitch(current: ResidentUnit | undefined, unitUuid: string, stayingAutopay = '') {
  if (!current || current.uuid === unitUuid) return '';
  const home = formatHome(current.lineOne, current.name) || 'your other home';
  return `This becomes your current home, and ${home} stays on your account. ${stayingAutopay}`.trim();
}
