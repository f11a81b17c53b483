// Look-ups of units that a member may claim. None of them changes the store.

import { selectUnitUuid } from '@core/features/residence/selectors';
import type { ResidentUnit } from '@core/features/residence/types';
import type { RootState } from '@core/features/store/slices';
import { path } from '@core/services/network/path';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import type { ApiRequestArgs } from '@core/services-query/types';
import { maskedContactsSchema, maskedUnitsSchema, unitsSchema } from './requests';
import { modifyUnitsResponse, numberMaskedUnits } from './rules';
import type { HomeList } from './types';

const svc = Svc.ResidentialPropertyReactive;

function lookup<Result, Argument = void>(
  type: string,
  schema: (data: unknown) => Result,
  describe: (argument: Argument, state: RootState) => Omit<ApiRequestArgs, 'method'>,
) {
  return createServiceAction<Result, Argument, RootState>(type, (argument, state) => {
    const request = describe(argument, state);
    return { method: request.body ? 'post' : 'get', svc, operationId: type.split('/').pop(), schema, ...request };
  });
}

const units = (data: unknown) => unitsSchema(data).units;
const markedUnits = (data: unknown) => ({ units: modifyUnitsResponse(units(data)) });
const maskedUnits = (data: unknown) => maskedUnitsSchema(data).maskedUnits;

export const addressUnitsPath = (placeId?: string) => path`/property/address/${placeId}/units`;

export const getAddressUnits = lookup('property/getAddressUnits', units, (placeId: string) => ({
  url: addressUnitsPath(placeId),
  auth: true,
}));

export const getExternalMaskedContactDetailByUnit = lookup(
  'units/getExternalMaskedContactDetailByUnit',
  maskedContactsSchema,
  ({ propertyManagerUuid, unitUuid }: { propertyManagerUuid?: string; unitUuid: string }) => ({
    url: path`/external/unit/${unitUuid}/masked-contact-details`,
    auth: false,
    body: { propertyManagerUuid },
  }),
);

export const getMaskedUnitsByEmail = lookup('getMaskedUnitsByEmail', maskedUnits, (body: { email: string }) => ({
  url: '/external/unit/masked',
  auth: false,
  body,
}));

export const getMaskedUnitsByUserContacts = lookup(
  'units/getMaskedUnitsByUserContacts',
  (data) => numberMaskedUnits(maskedUnits(data)),
  () => ({ url: '/units/masked', auth: true }),
);

type ConnectionsQuestion = { currentlySelectedUnitId?: string; includeApplications?: boolean } | undefined;

export const getPossibleUnitConnections = lookup<HomeList, ConnectionsQuestion>(
  `${svc}/getPossibleUnitConnections`,
  unitsSchema,
  (question, state) => {
    const currentlySelectedUnitId = question?.currentlySelectedUnitId ?? selectUnitUuid(state);
    return {
      url: '/front-end/unit-switcher',
      auth: true,
      keepsNulls: true,
      params: {
        includeOutOfNetworkConnection: 'true',
        includeMortgages: 'true',
        includeApplications: String(question?.includeApplications ?? false),
        ...(currentlySelectedUnitId ? { currentlySelectedUnitId } : {}),
      },
    };
  },
);

export const getResidentProfile = lookup(
  'residence/getResidentProfile',
  (data) => data as { firstName?: string; lastName?: string },
  (body: { hash: string }) => ({ url: '/public/resident/profile', auth: false, body }),
);

export const getUnitByUuid = lookup(
  'getUnitByUuid',
  (data) => data as ResidentUnit,
  (unitUuid: string) => ({ url: path`/property/unit/${unitUuid}`, auth: true, svc: Svc.ResidentialProperty }),
);

export const getUnitsByContactVerificationToken = lookup(
  'getUnitsByContactVerificationToken',
  markedUnits,
  ({ contactVerificationToken }: { contactVerificationToken: string }) => ({
    url: '/external/unit',
    auth: false,
    extraHeaders: { 'contact-verification-token': contactVerificationToken },
  }),
);

export const getUnitsByHash = lookup('getUnitsByHash', markedUnits, (body: { hash: string }) => ({
  url: '/external/unit',
  auth: false,
  body,
}));

export const getUnitsByUserContacts = lookup('units/getUnitsByUserContacts', units, () => ({
  url: '/units',
  auth: true,
}));
