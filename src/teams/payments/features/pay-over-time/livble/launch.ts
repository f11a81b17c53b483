import { selectIsProd } from '@core/features/app-config/selectors';
import { memberIdSelector } from '@core/features/user/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { LivbleSettings } from '@platform/livble';
import { useSelector } from 'react-redux';
import { useIsLivbleOn } from '../eligibility';
import { type LivbleSession, useGetLivbleAccountQuery } from '../requests';

export interface Launch {
  livbleSessionId: string;
  settings: LivbleSettings;
}

/** Handed over in memory, so that no link can supply a token or an amount. */
let waiting: Launch | undefined;

export function takeLaunch(): Launch | undefined {
  const launch = waiting;
  waiting = undefined;
  return launch;
}

const hold = (launch: Launch) => {
  waiting = launch;
};

export function useOpenLivble() {
  const { navigateTo } = useZelkNavigation();
  const { data: account } = useGetLivbleAccountQuery(undefined, { skip: !useIsLivbleOn() });
  const externalId = useSelector(memberIdSelector) ?? '';
  const environment = useSelector(selectIsProd) ? 'production' : 'sandbox';
  return ({ token, livbleSessionId }: LivbleSession, balance: number) => {
    const { livbleWidgetPmsName: pms = '', livbleWidgetSignature: signature = '' } = account ?? {};
    hold({
      livbleSessionId,
      settings: { token, environment, productVariant: 'rent', pms, externalId, signature, balance },
    });
    navigateTo('LivbleExperience');
  };
}
