import type { CheckShippingFee } from '@core/features/payment/types';
import { selectLandlordForm, selectResidentUnit } from '@core/features/residence/selectors';
import { updateAddressForm } from '@core/features/residence/state';
import type { LandlordForm } from '@core/features/residence/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useSelector } from 'react-redux';

export const EXPRESS_MAIL_TYPES = ['FEDEX_TWO_DAY', 'FEDEX_OVERNIGHT'] as const;

/** A courier delivers to a door, not to a box at the post office. */
export const isExpressMail = (mailType?: string) => EXPRESS_MAIL_TYPES.some((express) => express === mailType);

/** In dollars. Regular mail is free unless the schedule says otherwise; express mail that it doesn't list has no known fee. */
export const findShippingFee = (schedule: CheckShippingFee[], mailType: string) =>
  schedule.find((entry) => entry.mailType === mailType)?.fee ?? (isExpressMail(mailType) ? undefined : 0);

/** Who gets the check for a home outside the network, and how it travels. */
export function useCheckPayment() {
  const dispatch = useAppDispatch();
  const saved = useSelector(selectResidentUnit)?.landlord;
  const landlord: LandlordForm = {
    propertyManagerName: saved?.name,
    propertyManagerCheckMemo: saved?.checkMemo,
    propertyManagerAddress: saved?.address,
    propertyManagerCheckMailType: saved?.checkMailType,
    ...useSelector(selectLandlordForm),
  };
  return {
    ...landlord,
    isExpress: isExpressMail(landlord.propertyManagerCheckMailType),
    updateCheckDetails: (details: LandlordForm) => dispatch(updateAddressForm(details)),
  };
}
