import { selectIsProd } from '@core/features/app-config/selectors';
import { memberIdSelector } from '@core/features/user/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { LivbleSettings } from '@platform/livble';
import { useSelector } from 'react-redux';
import { useLivbleAccount } from '../eligibility';
import { type LivbleSession, useLazyGetLivbleAccountQuery } from '../requests';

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
  const { navigation, navigateTo } = useZelkNavigation();
  const { data: known } = useLivbleAccount();
  const [getAccount] = useLazyGetLivbleAccountQuery();
  const externalId = useSelector(memberIdSelector) ?? '';
  const environment = useSelector(selectIsProd) ? 'production' : 'sandbox';
  return async ({ token, livbleSessionId }: LivbleSession, balance: number) => {
    // A member who has only just signed up had no account to sign for them when this screen opened.
    const account = known?.livbleWidgetSignature ? known : (await getAccount()).data;
    // The session took a moment to start, and the member may have gone elsewhere.
    if (!navigation.isFocused()) return;
    const { livbleWidgetPmsName: pms = '', livbleWidgetSignature: signature = '' } = account ?? {};
    hold({
      livbleSessionId,
      settings: { token, environment, productVariant: 'rent', pms, externalId, signature, balance },
    });
    navigateTo('LivbleExperience');
  };
}
