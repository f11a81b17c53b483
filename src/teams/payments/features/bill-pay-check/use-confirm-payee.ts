import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { openConfirmCardSheet } from '@app/shared/payee/state';
import { useFindFedexProblem } from '@app/shared/payee/use-find-fedex-problem';
import { useTask } from '@app/shared/tasks/use-task';
import { useLacksZelkCard } from '@app/shared/wallet/use-lacks-zelk-card';
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useCurrentPaymentHome } from '@core/features/bill-pay/use-current-payment-home';
import { formatLandlordAddress } from '@core/features/residence/address';
import { landlordSaved } from '@core/features/residence/property-state';
import { recheckShownHome } from '@core/features/residence/recheck-home';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectLandlordForm, selectResidentUnit } from '@core/features/residence/selectors';
import type { Landlord, LandlordForm } from '@core/features/residence/types';
import { useProperty } from '@core/features/residence/use-property';
import { getStore } from '@core/features/store/current-store';
import { followForm } from '@core/features/store/follow-form';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { hasSameContent } from '@core/services/submission/content';
import { useChangeCheck } from '@core/services/submission/use-change-check';
import { showErrorBanner } from '@kit/toasts/banners';
import { StackActions } from '@react-navigation/native';
import { useSelector } from 'react-redux';
import { openCheckWarningSheet } from './parts/CheckWarningSheet';
import { type PropertyManagerUpdate, useUpdatePropertyManagerMutation } from './requests';
import { mailOptionOf, savePayee } from './rules';

type Payee = Omit<PropertyManagerUpdate, 'forceUpdate'>;

const toLandlordForm = ({ name, memo, address, mailType }: Payee): LandlordForm => ({
  propertyManagerName: name,
  propertyManagerCheckMemo: memo,
  propertyManagerAddress: address,
  propertyManagerCheckMailType: mailType,
});

const PAYEE_CHANGED = 'Your check details were changed on another device. Review them before you confirm.';

const describePayee = ({ name, address, checkMemo = '', checkMailType }: Landlord) => [
  name,
  address && formatLandlordAddress(address),
  checkMemo,
  mailOptionOf(checkMailType).mailType,
];

const isSamePayee = (one: Landlord, other: Landlord) => hasSameContent(describePayee(one), describePayee(other));

/** Saves who gets the checks, then lets the home pay by check. */
export function useConfirmPayee() {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const returnToRent = useReturnToRent();
  const showReceipt = useReceipt();
  const { unitUuid = '' } = useProperty();
  const lacksZelkCard = useLacksZelkCard();
  const { isPaymentMethodAvailable, addPaymentMethod } = useCurrentPaymentHome();
  const findFedexProblem = useFindFedexProblem();
  const [updatePropertyManager] = useUpdatePropertyManagerMutation();
  const saving = useTask();
  const { error, setError } = useCheckoutError(undefined, { details: useSelector(selectLandlordForm) });
  const hasPayeeChanged = useChangeCheck(isSamePayee);

  /** The save replaces all details, and the member may have seen former ones. Reads the home again, so that the page shows them. */
  async function recheckPayee({ name, address, memo: checkMemo, mailType: checkMailType }: Payee) {
    const readPayee = () => selectResidentUnit(getStore().getState())?.landlord;
    const shown = readPayee();
    const otherHome = await recheckShownHome();
    if (otherHome) return otherHome;
    const terms = { name, address, checkMemo, checkMailType };
    return hasPayeeChanged({ stored: readPayee(), shown, terms }) ? PAYEE_CHANGED : undefined;
  }

  function refuse(reason: string) {
    setError(reason);
    showErrorBanner(reason);
  }

  async function save(payee: Payee, forceUpdate: boolean) {
    // Whoever corrects the details meanwhile has yet to confirm that.
    const ifUnchanged = followForm(selectLandlordForm);
    const problem = (await findFedexProblem(payee.address, payee.mailType)) ?? (await recheckPayee(payee));
    if (problem) return refuse(problem);
    const isNewKind = !isPaymentMethodAvailable('CHECK');
    const fingerprint = await getSeonFingerprint();
    // The details come first: if they fail, the home must not offer checks to nobody.
    const result = await savePayee(
      (force) => updatePropertyManager({ unitUuid, update: { ...payee, forceUpdate: force }, fingerprint }).unwrap(),
      forceUpdate,
    );
    if (result.kind === 'confirm-card') return void dispatch(openConfirmCardSheet(toLandlordForm(payee)));
    if (result.kind === 'failed') return refuse(result.message);

    const { name, address, memo: checkMemo, mailType: checkMailType } = payee;
    dispatch(landlordSaved({ name, address, checkMemo, checkMailType }));
    // The details are saved, whether or not they can be read again.
    await Promise.all([dispatch(getCurrentUnitAndDetails()), addPaymentMethod('CHECK')]);
    // Without a notice: it would stand beside details that were corrected meanwhile, as if they were the saved ones.
    showReceipt(undefined, () =>
      ifUnchanged(() => {
        if (isNewKind) returnToRent();
        else navigation.dispatch(StackActions.popTo('BillPayEnterAmount', { checkoutType: 'CHECK' }));
      }),
    );
  }

  return {
    isSaving: saving.isRunning,
    /** Why the last try was refused. */
    error,
    async confirmPayee(payee: Payee, forceUpdate = false) {
      setError(undefined);
      if (lacksZelkCard) return openCheckWarningSheet();
      await saving.run(() => save(payee, forceUpdate));
    },
  };
}
