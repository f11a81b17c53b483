import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { handleError } from '@core/services/errors/handle-error';
import { path } from '@core/services/network/path';
import { RequestPriority } from '@core/services/network/request-priority';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { SvcTypes } from '@core/services-query/svc';
import { getConnectUnitEndpoint } from './rules';
import type { ConnectionTarget, HomeList, MaskedContact, MaskedUnit, OutOfNetworkHome, SwitcherUnit } from './types';

/** A service may write an empty list as null. */
const listOf = <Item>(item: s.Schema<Item>) => s.withDefault(s.list(item), [] as Item[]);

const contactsSchema = listOf(s.object<MaskedContact>({ type: s.string, value: s.string }));

const unitFields = s.object<SwitcherUnit>({
  uuid: s.string,
  address: s.optional(s.string),
  unitName: s.optional(s.string),
  propertyName: s.optional(s.string),
  inNetworkUnit: s.optional(s.boolean),
});

/** Only a partner property has residents on record, so one of them lives in the network also where the flag is missing. */
const unitSchema: s.Schema<SwitcherUnit> = (value, path) => {
  const unit = unitFields(value, path);
  return unit.residentId ? { inNetworkUnit: true, ...unit } : unit;
};

/** A list of which no home can be read fails: the member isn't without one. */
export const unitsSchema = s.counted('units', s.object<HomeList>({ units: listOf(unitSchema) }));

const maskedUnitSchema = s.object<MaskedUnit>({
  unitUuid: s.string,
  maskedAddress: s.string,
  maskedUnitContactData: contactsSchema,
});

export const maskedUnitsSchema = s.object<{ maskedUnits: MaskedUnit[] }>({ maskedUnits: listOf(maskedUnitSchema) });

export const maskedContactsSchema = s.object<{ maskedUnitContactData: MaskedContact[] }>({
  maskedUnitContactData: contactsSchema,
});

const proofSchema = s.object<{ hash: string }>({ hash: s.string });

const read =
  <Result>(schema: s.Schema<Result>) =>
  ({ data }: { data: unknown }) =>
    s.readResponse(schema, data, (err) => handleError({ err, tags: { svc: SvcTypes.RESIDENTIAL } }));

/** The requests behind the list of homes. Callers report their failures. */
export const unitApi = (fetcher: ThunkExtra['fetcher']) => ({
  apiGetUnits: (includeMortgages: boolean, currentlySelectedUnitId?: string) =>
    fetcher
      .get({
        url: '/front-end/unit-switcher',
        auth: true,
        // A rental without a lease on record has a null `leaseId`; a mortgage has none.
        keepsNulls: true,
        priority: RequestPriority.CRITICAL,
        params: {
          includeOutOfNetworkConnection: true,
          ...(includeMortgages ? { includeMortgages } : {}),
          ...(currentlySelectedUnitId ? { currentlySelectedUnitId } : {}),
        },
      })
      .then(read(unitsSchema)),
  apiGetMaskedUnits: () => fetcher.get({ url: '/units/masked', auth: true }).then(read(maskedUnitsSchema)),
  apiGetMaskedContactDetails: (unitUuid: string) =>
    fetcher
      .post({ url: path`/external/unit/${unitUuid}/masked-contact-details`, auth: false, body: {} })
      .then(read(maskedContactsSchema)),
  apiConnectToUnit: (target: ConnectionTarget) =>
    fetcher.post({ url: getConnectUnitEndpoint(target), auth: true, body: { hash: target.hash } }),
  apiGetResidentToken: (body: { unitUuid: string; contactIndex: number }) =>
    fetcher.post({ url: '/external/otp/resident-token', auth: true, body, ...retryOptions }),
  apiPutResidentToken: (body: { unitUuid: string; code: string }) =>
    fetcher.put({ url: '/otp/resident-token', auth: true, body }).then(read(proofSchema)),
  apiGetUnmaskedUnit: (body: { hash: string }) =>
    fetcher.post({ url: '/external/unit', auth: false, body }).then(read(unitsSchema)),
  apiDisconnectUnit: () => fetcher.delete({ url: '/property/unit/user', auth: true, forHomeOnScreen: true }),
  apiDisconnectUnitByUuid: (unitUuid: string) =>
    fetcher.delete({ url: path`/unit/${unitUuid}/connection`, auth: true }),
  apiConnectOONUnit: (body: OutOfNetworkHome) =>
    fetcher.post({ url: '/property/out-of-network-unit', auth: true, body: { ...body } }),
});
