import { decodeTokenPayload } from '@core/features/auth/token-payload';
import { accessTokenSelector } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import { createAsyncThunk } from '@reduxjs/toolkit';
import { getAddressObject } from './address';
import { unitConnectionMutex } from './connection-lock';
import type { PlaceDetails, ResidentUnit } from './types';

interface ActionConfig {
  state: RootState;
  extra: ThunkExtra;
  rejectValue: ZelkErrorDetails;
}

const UNIT_TAGS = { operationId: 'getResidentUnit', path: '/resident/unit', svc: Svc.ResidentialProperty };

const unitFields = s.object<ResidentUnit>({
  name: s.optional(s.string),
  propertyName: s.optional(s.string),
  propertyManagerName: s.optional(s.string),
  inNetwork: s.optional(s.boolean),
  lineOne: s.optional(s.string),
  city: s.optional(s.string),
  state: s.optional(s.string),
  zip: s.optional(s.string),
  propertyLatitudeLongitude: s.optional(s.string),
  residentPaymentBlockedMessage: s.optional(s.string),
});

/** Every field is optional, but a record without any id is not a home. */
const unitSchema: s.Schema<ResidentUnit> = (value) => {
  const unit = unitFields(value);
  if (!(unit.uuid ?? unit.id ?? unit.loanUuid)) throw new s.SchemaError('an id', unit.uuid, '.uuid');
  // Only a partner property has residents on record.
  return unit.residentId ? { inNetwork: true, ...unit } : unit;
};

/** Needed for mortgages; the home is shown all the same. */
function reportMissingLoan(unit: ResidentUnit, { handleError }: ThunkExtra) {
  if (unit.loanUuid || unit.platform) return;
  const message = `Mortgage enabled but returned unit lacks loanUuid. Unit UUID: ${unit.uuid}, isMortgage: ${unit.isMortgage}`;
  handleError({ err: new Error(message), tags: { ...UNIT_TAGS, warning: 'missing_loan_uuid_for_mortgage_user' } });
}

/** Asks again if the member switched homes while the request was in flight. */
async function fetchCurrentUnit(extra: ThunkExtra): Promise<ResidentUnit> {
  await unitConnectionMutex.waitForLock();
  const { changeCount } = unitConnectionMutex;
  const { data } = await extra.fetcher.get<ResidentUnit>({
    url: '/resident/unit',
    auth: true,
    params: { includeMortgages: 'true' },
  });
  return changeCount === unitConnectionMutex.changeCount ? data : fetchCurrentUnit(extra);
}

/** An empty body is how the service says that the member has no home; a JSON `null` is malformed. */
export async function readCurrentUnit(extra: ThunkExtra): Promise<ResidentUnit | undefined> {
  const data = await fetchCurrentUnit(extra);
  return data || data === null ? unitSchema(data) : undefined;
}

export const getResidentUnit = createAsyncThunk<ResidentUnit | undefined, void, ActionConfig>(
  'residence/getResidentUnit',
  async (_, { extra, rejectWithValue }) => {
    try {
      const unit = await readCurrentUnit(extra);
      if (unit) reportMissingLoan(unit, extra);
      return unit;
    } catch (err) {
      extra.handleError({ err, tags: UNIT_TAGS });
      return rejectWithValue(format(err));
    }
  },
);

interface PlaceArgument {
  googlePlaceId: string;
}

const placeRequest = (url: string, auth: boolean) => ({ method: 'get' as const, url, auth, svc: Svc.Location });

export const getAddressDetails = createServiceAction<PlaceDetails, PlaceArgument>(
  'residence/getAddressDetails',
  ({ googlePlaceId }) => placeRequest(path`/property/v2/details/${googlePlaceId}`, true),
);

/** The same for a visitor who is not signed in. */
export const getAddressDetailsExternal = createServiceAction<PlaceDetails, PlaceArgument>(
  'residence/getAddressDetailsExternal',
  ({ googlePlaceId }) => placeRequest(path`/external/property/details/${googlePlaceId}`, false),
);

function isExpired(accessToken: string): boolean {
  try {
    const { exp } = decodeTokenPayload(accessToken);
    return typeof exp === 'number' && exp <= Math.floor(Date.now() / 1000);
  } catch {
    return false;
  }
}

function readSessionCopy(placeId: string): PlaceDetails | undefined {
  try {
    const details = JSON.parse(globalThis.sessionStorage?.getItem(placeId) ?? 'null') as PlaceDetails | null;
    return details?.result?.address_components ? details : undefined;
  } catch {
    return undefined;
  }
}

function keepSessionCopy(placeId: string, details: PlaceDetails) {
  try {
    globalThis.sessionStorage?.setItem(placeId, JSON.stringify(details));
  } catch {
    // Phones have no session storage.
  }
}

export const getAddressDetailsWeb = createAsyncThunk<PlaceDetails, PlaceArgument, ActionConfig>(
  'web/getAddressDetails',
  async (place, { dispatch, getState }) => {
    const accessToken = accessTokenSelector(getState());
    const kept = readSessionCopy(place.googlePlaceId);
    if (kept) return kept;
    const isSignedIn = Boolean(accessToken) && !isExpired(accessToken ?? '');
    const details = await dispatch(isSignedIn ? getAddressDetails(place) : getAddressDetailsExternal(place)).unwrap();
    keepSessionCopy(place.googlePlaceId, details);
    return details;
  },
);

const hasAddress = ({ lineOne, city, state, zip }: ResidentUnit) => Boolean(lineOne && city && state && zip);

function withPlace(unit: ResidentUnit, { result }: PlaceDetails): ResidentUnit {
  const { lineOne, city, state, zip } = getAddressObject(result.address_components ?? []);
  const lat = Number.parseFloat(String(result.geometry?.location?.lat));
  const lng = Number.parseFloat(String(result.geometry?.location?.lng));
  const isComplete = !Number.isNaN(lat) && !Number.isNaN(lng);
  const propertyLatitudeLongitude = isComplete ? `(${lat},${lng})` : unit.propertyLatitudeLongitude;
  return {
    ...unit,
    // A place without a street, such as a whole neighborhood, must not take away what is known of the home.
    lineOne: lineOne.trim() || unit.lineOne,
    city: city || unit.city,
    state: state || unit.state,
    zip: zip || unit.zip,
    propertyLatitudeLongitude,
  };
}

/** What the service's answer means when there is none; a request that failed has other codes. */
export const NO_HOME = 'NO_HOME';

/** The current home, its address completed where the service knows only the place. */
export const getCurrentUnitAndDetails = createAsyncThunk<ResidentUnit, void, ActionConfig>(
  'property/getCurrentUnitAndDetails',
  async (_, { dispatch, rejectWithValue }) => {
    let unit: ResidentUnit;
    let changeCount: number;
    do {
      const loaded = await dispatch(getResidentUnit());
      if (!getResidentUnit.fulfilled.match(loaded)) return rejectWithValue(loaded.payload ?? format(loaded.error));
      if (!loaded.payload) return rejectWithValue({ ...format(undefined), code: NO_HOME, retry: false });
      unit = loaded.payload;
      if (unit.inNetwork || hasAddress(unit) || !unit.googlePlaceId) return unit;
      changeCount = unitConnectionMutex.changeCount;
      try {
        unit = withPlace(unit, await dispatch(getAddressDetailsWeb({ googlePlaceId: unit.googlePlaceId })).unwrap());
      } catch {
        // The home stays as it was loaded.
      }
      // The member may have switched homes meanwhile.
    } while (changeCount !== unitConnectionMutex.changeCount);
    return unit;
  },
);
