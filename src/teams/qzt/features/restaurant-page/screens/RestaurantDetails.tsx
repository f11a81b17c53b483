import { PdpFrame } from '@app/teams/local-merchants/features/merchant-page/parts/PdpFrame';
import { useMerchantPage } from '@app/teams/local-merchants/features/merchant-page/use-merchant-page';
import { useGetMerchantEntityQuery } from '@core/features/merchants/requests';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { usePreviousRoute } from '@core/services/navigation/use-previous-route';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { HeaderFloatingBtn } from '../HeaderFloatingBtn';
import { ReservationDetailsFooter } from '../ReservationDetailsFooter';

/** A restaurant that a search found: its merchant page, with the ways to reach it always at hand. */
export default function RestaurantDetails({ route }: ScreenProps<'RestaurantDetails'>) {
  const { merchantId } = route.params;
  const { navigateTo } = useZelkNavigation();
  const goBack = useGoBack();
  const previous = usePreviousRoute();
  const { content, ...page } = useMerchantPage({ merchantId }, () => navigateTo('RestaurantSearch'));
  const merchant = useGetMerchantEntityQuery({ merchantId }, { skip: !merchantId }).currentData;
  return (
    <PdpFrame
      {...page}
      content={content}
      renderHeader={(topInset) => (
        <HeaderFloatingBtn
          top={topInset + 16}
          actions={[
            previous
              ? { icon: 'arrow-left-regular', label: 'Go back', onPress: goBack }
              : { icon: 'x-regular', label: 'Close', onPress: goBack },
          ]}
        />
      )}
      footer={merchant && <ReservationDetailsFooter merchant={merchant} />}
    />
  );
}
