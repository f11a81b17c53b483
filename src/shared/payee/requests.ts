import { zelkHeaders } from '@app/teams/platform/features/network/request-policies';
import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { isExpressMail } from '@core/features/bill-pay/check-details';
import { checkoutSettingsApi } from '@core/features/bill-pay/use-checkout-settings';
import { PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE } from '@core/features/otp/cancellation';
import { paymentTypes } from '@core/features/pay-rent/constants';
import { formatLandlordAddress } from '@core/features/residence/address';
import { landlordSaved } from '@core/features/residence/property-state';
import { OTHER_HOME } from '@core/features/residence/recheck-home';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { LandlordAddress, LandlordForm } from '@core/features/residence/types';
import type { RootState } from '@core/features/store/slices';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { showNotification } from '@core/features/ui/notifications';
import type { ActionContext } from '@core/features/unit-connection/create-action';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { CardErrors, UserErrors } from '@core/services/errors/zelk-error-codes';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { SvcTypes } from '@core/services-query/svc';
import { createAsyncThunk } from '@reduxjs/toolkit';
import { openConfirmCardSheet, openConfirmLandlordMfaSheet } from './state';

const PATH = '/property/out-of-network-unit/property-manager';
const svc = SvcTypes.RESIDENTIAL;

type Config<Rejection> = { state: RootState; extra: ThunkExtra; rejectValue: Rejection };

const toLandlordBody = (form: LandlordForm) => ({
  name: form.propertyManagerName,
  phone: form.propertyManagerPhone,
  email: form.propertyManagerEmail,
  checkMemo: form.propertyManagerCheckMemo,
  address: form.propertyManagerAddress,
  checkMailType: form.propertyManagerCheckMailType,
  paymentMethod: paymentTypes.PhysicalCheck,
});

type LandlordBody = ReturnType<typeof toLandlordBody>;

const fraudCheck = (fingerprint?: string) => (fingerprint ? { extraHeaders: { [zelkHeaders.SEON]: fingerprint } } : {});

const request = { auth: true, forHomeOnScreen: true };

const residenceApi = ({ fetcher }: ThunkExtra) => ({
  postPM: (body: LandlordBody, fingerprint?: string) =>
    fetcher.post({ ...request, url: PATH, body, ...fraudCheck(fingerprint) }),
  patchPM: (body: LandlordBody) => fetcher.patch({ ...request, url: PATH, body }),
  patchPMAddress: (body: LandlordAddress, fingerprint?: string) =>
    fetcher.patch({ ...request, url: `${PATH}/address`, body: { ...body }, ...fraudCheck(fingerprint) }),
});

function sheetFor(error: unknown, refused: LandlordForm) {
  if (checkIsSameErrorCode(error, CardErrors.CARD_CONFIRMATION_REQUIRED)) return openConfirmCardSheet(refused);
  // The network layer runs the step-up itself, and rejects with this error when the member leaves it.
  const wasLeft = (error as Error | undefined)?.message === PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE;
  return wasLeft || checkIsSameErrorCode(error, UserErrors.STEP_UP_REQUIRED)
    ? openConfirmLandlordMfaSheet(refused)
    : undefined;
}

const LANDLORD_FORMS = ['ConfirmPM', 'PaymentPayable', 'CheckMemo', 'AddressForm'];

export const closeLandlordForms = () => replaceScreens((name) => LANDLORD_FORMS.includes(name));

/** Whether a save that failed was carried out all the same, and only its response was lost. */
async function isOnFile(form: LandlordForm, error: unknown, dispatch: ActionContext['dispatch']) {
  const { status, code } = format(error);
  if (isPlainRefusal(status, code)) return false;
  // Rent goes where the service says, so the app shows that in either case.
  const loaded = await dispatch(getCurrentUnitAndDetails());
  const landlord = getCurrentUnitAndDetails.fulfilled.match(loaded) ? loaded.payload.landlord : undefined;
  const { paymentMethod: _, address, ...details } = toLandlordBody(form);
  const isHeld = (key: keyof typeof details) => details[key] === undefined || details[key] === (landlord?.[key] ?? '');
  const isAddressHeld =
    !address || (landlord?.address && formatLandlordAddress(landlord.address) === formatLandlordAddress(address));
  return Boolean(landlord && isAddressHeld) && (Object.keys(details) as (keyof typeof details)[]).every(isHeld);
}

/** Why nothing was saved, for the form. The member may have been led on by a sheet instead. */
type LandlordFailure = { message: string } | undefined;

/** A failure opens the sheet that the service asks for, or shows the error banner. */
const landlordSave = <Form extends LandlordForm>(
  type: string,
  save: (form: Form, api: ReturnType<typeof residenceApi>) => Promise<unknown>,
) =>
  createAsyncThunk<LandlordBody, Form, Config<LandlordFailure>>(
    type,
    async (form, { dispatch, extra, rejectWithValue }) => {
      try {
        await save(form, residenceApi(extra)).catch(async (error: unknown) => {
          if (!(await isOnFile(form, error, dispatch))) throw error;
        });
        showSaved(dispatch, form);
        return toLandlordBody(form);
      } catch (err) {
        // The member has been told.
        if (checkIsSameErrorCode(err, OTHER_HOME)) return rejectWithValue(undefined);
        const sheet = sheetFor(err, form);
        if (!sheet) extra.handleError({ err, tags: { svc } });
        const title = 'Could not set property manager';
        const description = getErrorMessage(err);
        dispatch(sheet ?? showNotification({ type: 'error', title, description }));
        return rejectWithValue(sheet ? undefined : { message: description || title });
      }
    },
  );

/** The saved landlord is part of the current home. */
function showSaved(dispatch: ActionContext['dispatch'], form: LandlordForm) {
  const { paymentMethod: _, ...landlord } = toLandlordBody(form);
  dispatch(landlordSaved(landlord));
  // The first landlord brings checks to the home's ways to pay.
  dispatch(checkoutSettingsApi.util.invalidateTags(['CheckoutSettings']));
  void dispatch(getCurrentUnitAndDetails());
}

export const updatePM = landlordSave('residence/updatePM', async (form: LandlordForm, { postPM }) =>
  postPM(toLandlordBody(form), await getSeonFingerprint()),
);

export const updateCheckMemo = landlordSave('residence/updateCheckMemo', (form: LandlordForm, { patchPM }) =>
  patchPM(toLandlordBody(form)),
);

export const updatePMAddress = landlordSave(
  'residence/updatePMAddress',
  async ({ propertyManagerAddress }: { propertyManagerAddress: LandlordAddress }, { patchPMAddress }) =>
    patchPMAddress(propertyManagerAddress, await getSeonFingerprint()),
);

/** Like `updatePM`, for callers that show the failure themselves. */
export const addPM = createAsyncThunk<
  LandlordForm & { propertyManagerPaymentMethod: string },
  LandlordForm,
  Config<ZelkErrorDetails>
>('residence/addPM', async (form, { dispatch, extra, rejectWithValue }) => {
  try {
    await residenceApi(extra).postPM(toLandlordBody(form), await getSeonFingerprint());
    showSaved(dispatch, form);
    return { ...form, propertyManagerPaymentMethod: paymentTypes.PhysicalCheck };
  } catch (err) {
    const sheet = sheetFor(err, form);
    if (sheet) dispatch(sheet);
    else extra.handleError({ err, tags: { operationId: 'addPM', path: PATH, svc } });
    return rejectWithValue(format(err));
  }
});

const PO_BOX = /\b(p\.?\s*o\.?\s*(b(ox)?|drawer)|post\s+office\s+(box|drawer))(?![a-z])/i;

/** Whether a check can be mailed to the address that way: FedEx doesn't deliver to PO boxes. */
export const validateCheckAddress = createAsyncThunk(
  'residence/validateCheckAddress',
  ({ recipient, checkMailType }: { recipient: Partial<LandlordAddress>; checkMailType?: string }) =>
    !(isExpressMail(checkMailType) && PO_BOX.test(`${recipient.lineOne ?? ''} ${recipient.lineTwo ?? ''}`)),
);
