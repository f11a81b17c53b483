import { forgetFormerHome } from '@core/features/residence/forget-home';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { selectUserZelkMemberId } from '@core/features/user/selectors';
import { identify } from '@core/services/analytics/session-analytics';
import { isNotFound } from '@core/services/errors/error-checks';
import { format } from '@core/services/errors/zelk-error';
import { countLeftOut } from '@core/services/network/schema';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { createRequestQueue } from '@core/services/utilities/create-queue';
import { SvcTypes } from '@core/services-query/svc';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { type ActionContext, createReportedAction } from './create-action';
import { unitApi } from './requests';
import { getKnownUnitsStorageKey, isConnectedUnit, numberMaskedUnits } from './rules';
import type { ConnectionTarget, OutOfNetworkHome, SwitcherUnit, UserUnit } from './types';

const svc = SvcTypes.RESIDENTIAL;

const action = <Result, Argument = void>(
  operationId: string,
  run: (argument: Argument, api: ReturnType<typeof unitApi>, context: ActionContext) => Promise<Result>,
) =>
  createReportedAction<Result, Argument>(`unitConnection/${operationId}`, { operationId, svc }, (argument, context) =>
    run(argument, unitApi(context.extra.fetcher), context),
  );

const isInNetwork = (entry: UserUnit) => 'inNetworkUnit' in entry && entry.inNetworkUnit === true;

/** The member's homes, followed by the masked units that were found for them. */
export const getAllUnits = action('getAllUnits', async (_: undefined, api, { getState, extra }) => {
  const memberId = selectUserZelkMemberId(getState());
  const [homes, masked] = await Promise.allSettled([
    api.apiGetUnits(true, selectUnitUuid(getState())),
    api.apiGetMaskedUnits(),
  ]);
  if (homes.status === 'rejected') throw homes.reason;
  if (masked.status === 'rejected') {
    extra.handleError({ err: masked.reason, tags: { operationId: 'getAllUnits.masked', svc } });
  }
  const maskedUnits = masked.status === 'fulfilled' ? numberMaskedUnits(masked.value.maskedUnits) : [];
  const combinedUnits: UserUnit[] = [...homes.value.units, ...maskedUnits];
  zelkStorage.setBoolean(getKnownUnitsStorageKey(memberId), combinedUnits.length > 0);
  return {
    combinedUnits,
    inNetworkUnits: combinedUnits.filter(isConnectedUnit).filter((unit) => isInNetwork(unit) && !unit.isMortgage),
    outOfNetworkUnits: combinedUnits.filter((entry) => !isInNetwork(entry)),
    shouldPresentSwitcherToUser: homes.value.shouldPresentSwitcherToUser,
  };
});

/** Either load may fail without failing the change that it follows. */
async function reload({ dispatch }: ActionContext) {
  await Promise.all([dispatch(getAllUnits()), dispatch(getCurrentUnitAndDetails())]);
}

/** For a change of home that was made outside the app, such as on the website. */
export const followHomeChange = action('followHomeChange', async (_: undefined, _api, context) => {
  forgetFormerHome(context);
  await reload(context);
});

interface ConnectOptions extends ConnectionTarget {
  /** Default: true. */
  waitForRefresh?: boolean;
  /** False leaves `isConnectingToUnit` untouched. */
  blockUi?: boolean;
}

/**
 * Unless the service refused, it may have switched homes and only its response was lost. Balances come from its
 * current home, so the app must not stay on the former one.
 */
async function findHomeAfterFailure(error: unknown, { dispatch }: ActionContext) {
  const { status, code } = format(error);
  if (isPlainRefusal(status, code)) return undefined;
  const loaded = await dispatch(getCurrentUnitAndDetails());
  return getCurrentUnitAndDetails.fulfilled.match(loaded) ? loaded.payload : undefined;
}

/** Each choice of a home is sent when the one before was answered, so the service ends with the latest. */
const inTurn = createRequestQueue();

async function connect(options: ConnectOptions, api: ReturnType<typeof unitApi>, context: ActionContext) {
  await inTurn(() => api.apiConnectToUnit(options)).catch(async (error: unknown) => {
    // It was removed on another device.
    if (isNotFound(error)) void context.dispatch(getAllUnits());
    if ((await findHomeAfterFailure(error, context))?.uuid !== options.unitUuid) throw error;
  });
  forgetFormerHome(context);
  const refresh = reload(context);
  if (options.waitForRefresh !== false) await refresh;
}

export const connectToUnitV2 = action('connectToUnitV2', connect);
export const connectToUnit = action<void, Omit<ConnectionTarget, 'isOON' | 'isMortgage'>>('connectToUnit', connect);

export const connectOONUnit = action('connectOONUnit', async (home: OutOfNetworkHome, api, context) => {
  const { dispatch, getState } = context;
  await inTurn(() => api.apiConnectOONUnit(home)).catch(async (error: unknown) => {
    const current = await findHomeAfterFailure(error, context);
    const isAdded =
      current?.googlePlaceId === home.googlePlaceId &&
      (current.name || undefined) === home.unitName &&
      // A mortgage at the partner servicer has a home of its own, at the same address.
      !current.isMortgage;
    if (!isAdded) throw error;
  });
  forgetFormerHome(context);
  await dispatch(getAllUnits());
  void dispatch(getCurrentUnitAndDetails());
  const memberId = selectUserZelkMemberId(getState());
  if (memberId) await identify(memberId);
  zelkStorage.setBoolean('corvantaExplainerDismissed', false);
  return home;
});

/** Removes the current home. */
export const disconnectUnit = action('disconnectUnit', async (_: undefined, api, context) => {
  await api.apiDisconnectUnit();
  forgetFormerHome(context);
  await reload(context);
});

/** Whether a failed removal was carried out all the same: its response was lost, or that of an earlier one. */
async function isRemoved(unitUuid: string, error: unknown, { dispatch }: ActionContext) {
  const { status, code } = format(error);
  if (status !== 404 && isPlainRefusal(status, code)) return false;
  const leftOut = countLeftOut();
  const loaded = await dispatch(getAllUnits());
  if (!getAllUnits.fulfilled.match(loaded) || countLeftOut() !== leftOut) return false;
  return !loaded.payload.combinedUnits.filter(isConnectedUnit).some(({ uuid }) => uuid === unitUuid);
}

/** The caller reloads the list and the current home. */
export const disconnectUnitByUuid = action(
  'disconnectUnitByUuid',
  async ({ unitUuid }: { unitUuid: string }, api, context) => {
    await api.apiDisconnectUnitByUuid(unitUuid).catch(async (error: unknown) => {
      if (!(await isRemoved(unitUuid, error, context))) throw error;
    });
    if (unitUuid === selectUnitUuid(context.getState())) forgetFormerHome(context);
  },
);

export const getMaskedContactDetails = action(
  'getMaskedContactDetails',
  async (unitUuid: string, api) => (await api.apiGetMaskedContactDetails(unitUuid)).maskedUnitContactData,
);

/** Sends a one-time code to a contact that the property has on file for the unit. */
export const sendUnitCode = action('sendUnitCode', async (to: { unitUuid: string; contactIndex: number }, api) => {
  await api.apiGetResidentToken(to);
});

/** Exchanges a code for the unmasked unit and the proof that connects it. */
export const verifyUnitCode = action(
  'verifyUnitCode',
  async (entry: { unitUuid: string; code: string }, api): Promise<{ hash: string; unit?: SwitcherUnit }> => {
    const { hash } = await api.apiPutResidentToken(entry);
    // The code is used up by now, and its proof connects the unit without this record too.
    const found = await api.apiGetUnmaskedUnit({ hash }).catch(() => undefined);
    return { hash, unit: found?.units.find(({ uuid }) => uuid === entry.unitUuid) };
  },
);
