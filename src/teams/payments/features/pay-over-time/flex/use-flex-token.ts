import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { FlexEvents, FlexScreens } from '@core/constants/analytics-events/payments-housing-events';
import { selectOneTimePaymentForm } from '@core/features/pay-rent/selectors';
import { memberIdSelector } from '@core/features/user/selectors';
import { selectWallet } from '@core/features/wallet/selectors';
import { ZelkEventType } from '@core/services/analytics/product-analytics';
import { useSelector } from 'react-redux';
import { selectLease } from '../eligibility';
import { recordFlex } from '../events';
import { useGetFlexTokenMutation } from '../requests';

export function useFlexToken() {
  const zelkUserId = useSelector(memberIdSelector);
  const lease = useSelector(selectLease);
  // The method that was chosen before Flex took its place. A card that was replaced since has another uuid.
  const { uuid, paymentMethodId, paymentMethodType } = useSelector(selectOneTimePaymentForm);
  const card = useSelector(selectWallet).creditCards.find(({ id }) => id === paymentMethodId);
  const cardUuid = paymentMethodType === 'BANK_ACCOUNT' ? uuid : (card?.uuid ?? uuid);
  const [getFlexToken] = useGetFlexTokenMutation();

  async function tokenFunction(): Promise<string> {
    if (!zelkUserId) throw new Error('Zelk user ID is required to get Flex token');
    if (!lease) throw new Error('Property unit data is required to get Flex token');
    recordFlex('token_request_started');
    const { data, error } = await getFlexToken({ ...lease, zelkUserId, cardUuid });
    if (data) {
      recordFlex('token_request_success');
      return data.token;
    }
    recordFlex('token_request_error', { error: error?.message });
    const metadata = { hasCardUuid: Boolean(cardUuid) };
    trackPaymentEvent(ZelkEventType.ERROR, {
      code: FlexEvents.FLEX_TOKEN_CREATE_FAILED,
      screen: FlexScreens.FLEX_TOKEN,
      metadata,
    });
    throw error;
  }

  return { tokenFunction, isReady: Boolean(zelkUserId && lease) };
}
