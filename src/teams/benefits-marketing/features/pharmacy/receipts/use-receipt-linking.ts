import { selectIsProd } from '@core/features/app-config/selectors';
import { pharmacyLog } from '@core/features/pharmacy/events';
import { pharmacyApi } from '@core/features/pharmacy/requests';
import type { ReceiptMerchant } from '@core/features/pharmacy/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { ListSourceEnum } from '@core/features/wallet/vocabulary';
import { Config } from '@core/services/config/build-config';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { showToast } from '@kit/toasts/show-toast';
import { cardSwitchingKit } from '@platform/card-switching';
import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { ClickEventName, ComponentName, ErrorEventName, SuccessEventName } from './events';
import { knotReceiptApi, showLinked, useCreateSessionMutation } from './requests';

const log = () => pharmacyLog(ComponentName.KnotMerchantPickerSheet);
const showFailure = (title: string) => showToast({ title, type: 'negative', animationType: 'TOP' });

/** Signs the member in at a store, in the partner's kit, so that receipts from there reach the program. */
export function useReceiptLinking() {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const isProd = useSelector(selectIsProd);
  const [createSession] = useCreateSessionMutation();
  const isUnderWay = useRef(false);
  const [linkingId, setLinkingId] = useState<string>();
  const [refusal, setRefusal] = useState<string>();

  function refresh() {
    dispatch(knotReceiptApi.util.invalidateTags([ZelkApiSliceTags.KNOT_RECEIPT_MERCHANTS]));
    dispatch(pharmacyApi.util.invalidateTags(['PharmacyTransactions']));
  }

  function openKit({ id, name }: ReceiptMerchant, sessionId: string) {
    const subscriptions = [
      cardSwitchingKit.addListener('knot:onSuccess', () => {
        log().success(SuccessEventName.KnotMerchantLinked);
        dispatch(showLinked(id));
        refresh();
        showToast({ title: `${name} linked`, type: 'positive', animationType: 'TOP' });
      }),
      cardSwitchingKit.addListener('knot:onError', () => {
        log().error(ErrorEventName.KnotSdkError);
        showFailure(`We couldn’t link ${name}. Please try again.`);
      }),
      cardSwitchingKit.addListener('knot:onExit', () => {
        refresh();
        for (const subscription of subscriptions) subscription.remove();
      }),
    ];
    cardSwitchingKit.open({
      product: 'receipts',
      sessionId,
      merchantIds: [id],
      useSearch: false,
      useCategories: false,
      clientId: isProd ? Config.KNOT_CLIENT_ID_PROD_PUBLIC : Config.KNOT_CLIENT_ID_STAGING_PUBLIC,
      entryPoint: ListSourceEnum.WALLET_TAB,
      environment: isProd ? 'production' : 'development',
    });
  }

  /** Resolves to whether the partner's kit has opened. */
  async function link(merchant: ReceiptMerchant): Promise<boolean> {
    if (isUnderWay.current) return false;
    log().click(ClickEventName.LinkUsingKnotPressed);
    isUnderWay.current = true;
    setLinkingId(merchant.id);
    setRefusal(undefined);
    const { data, error } = await createSession({ merchantId: merchant.id }).finally(() => {
      isUnderWay.current = false;
      setLinkingId(undefined);
    });
    if (!data) {
      log().error(ErrorEventName.FailedToCreateKnotSession);
      const reason = getErrorMessage(error, `We couldn’t reach ${merchant.name}. Please try again.`);
      setRefusal(reason);
      showFailure(reason);
      return false;
    }
    // No store opens over a screen to which the member has gone on.
    if (!navigation.isFocused()) return false;
    openKit(merchant, data.sessionId);
    return true;
  }
  return { link, linkingId, refusal, clearRefusal: () => setRefusal(undefined) };
}
