import { TextDecoder } from 'node:util';
import { logoutUser } from '@core/features/auth/actions';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { notificationBanners } from '@core/features/ui/notifications';
import { followHomeChange } from '@core/features/unit-connection/actions';
import type { FetcherRequest } from '@core/services/network/types';
import { createServiceAction } from '@core/services-query/service-action';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { findTypedUnit, getAddressObject, parseFormattedAddress, parseLatitudeLongitude, titleUnit } from './address';
import { unitConnectionMutex } from './connection-lock';
import { residenceMiddleware } from './middleware';
import { landlordSaved } from './property-state';
import { OTHER_HOME, recheckHome, recheckShownHome } from './recheck-home';
import { getCurrentUnitAndDetails } from './requests';
import {
  isServiceRequestPicturesAllowed,
  selectAddressComponents,
  selectAddressCoordinates,
  selectUnitUuid,
} from './selectors';
import type { PlaceComponent, ResidentUnit } from './types';

Object.assign(globalThis, { TextDecoder });

const component = (type: string, long_name: string, short_name = long_name): PlaceComponent => ({
  long_name,
  short_name,
  types: [type],
});
const ALDER = [
  component('street_number', '48'),
  component('route', 'Alder Court'),
  component('locality', 'Brooklyn'),
  component('administrative_area_level_1', 'New York', 'NY'),
  component('postal_code', '11201'),
];

test('addresses are read from components and from one line', () => {
  expect(getAddressObject(ALDER)).toMatchObject({ lineOne: '48 Alder Court', city: 'Brooklyn', state: 'NY' });
  expect(getAddressObject(ALDER.slice(1)).lineOne).toBe(' Alder Court');
  expect(parseFormattedAddress('48 Alder Court, Brooklyn, NY 11201, USA')).toMatchObject({ zip: '11201', state: 'NY' });
  for (const text of ['48 Alder Court, Brooklyn, NY 11201', '4 A, B, ny 11201, USA', '4 A, B, NY 1120, USA']) {
    expect(parseFormattedAddress(text)).toBeNull();
  }
  expect(parseLatitudeLongitude('(40.5,-73.9)')).toEqual({ lat: 40.5, lng: -73.9 });
  expect(parseLatitudeLongitude('(40.5)')).toBeUndefined();
  expect(isServiceRequestPicturesAllowed({ SERVICE_REQUEST_PICTURES_ALLOWED: { value: null } })).toBe(true);
});

test('a unit is called one only where its name doesn’t say what it is', () => {
  expect(['5B', '12', '2ND FLOOR', 'APT 3'].map(titleUnit)).toEqual(['Unit 5B', 'Unit 12', '2ND FLOOR', 'APT 3']);
});

test('changes of homes run one at a time and free the lock when they fail', async () => {
  const steps: string[] = [];
  const change = (name: string, fails = false) =>
    unitConnectionMutex.acquireLock({
      setup: () => steps.push(`${name} begins`),
      operation: async () => {
        await Promise.resolve();
        if (fails) throw new Error(name);
      },
      cleanup: () => steps.push(`${name} ends`),
    });
  const first = change('first', true);
  const second = change('second');
  const waited = unitConnectionMutex.waitForLock().then(() => steps.push('load'));
  await expect(first).rejects.toThrow('first');
  await Promise.all([second, waited]);
  expect(steps).toEqual(['first begins', 'first ends', 'second begins', 'second ends', 'load']);
});

test.each([
  ['48 Alder Court, Apt 5B, Brooklyn', 'Apt 5B'],
  ['48 Alder Court #12', '#12'],
  ['48 Alder Court Apt. # 5', 'Apt. # 5'],
  ['48 Alder Court Unit B-204, Brooklyn', 'Unit B-204'],
  ['48 Alder Court, Apt PH2', 'Apt PH2'],
  ['48 Alder Court apt 5 b', 'apt 5 b'],
  ['48 Alder Court Apt 5 Brooklyn', 'Apt 5'],
  ['48 Alder Court Bldg C, Apt 12, Miami, FL 33101', 'Bldg C, Apt 12'],
  ['48 Alder Court Lot 7', 'Lot 7'],
  ['250 Park Avenue, 7th Floor, New York', '7th Floor'],
  ['250 Park Avenue 7th Fl, New York', '7th Fl'],
  ['250 Park Avenue, 7th Floor, Suite 710, New York', '7th Floor, Suite 710'],
  ['48 Alder Court PMB 204', 'PMB 204'],
  ['48 Alder Court Unit B 204, Brooklyn', 'Unit B 204'],
  ['48 Alder Court Apt No. 4', 'Apt No. 4'],
  ['48 Alder Court Unit: 4B', 'Unit 4B'],
  ['48 Alder Court Apt4B', 'Apt4B'],
  ['48 Alder Court PH-2', 'PH-2'],
  ['48 Alder Court 2nd Floor Rear', '2nd Floor Rear'],
  ['48 Alder Court, 4B, Brooklyn, NY 11201', '4B'],
  ['Unit A 100 Main Street', 'Unit A'],
  ['350 W 42nd St 27C, New York', '27C'],
  ['1400 K St NW 12B', '12B'],
  ['48 Alder Court, B-4', 'B-4'],
  ['48 1/2 Alder Court #1/2', '#1/2'],
  ['48 Alder Court Apt 3½, Brooklyn', 'Apt 3 1/2'],
  ['1200 County Road 12A, Brooklyn, 112', undefined],
  ['2000 W Avenue J-8, Lancaster', undefined],
  ['Flatiron Building 175 5th Ave, New York', undefined],
  ['Flatiron Building 175 5th Ave Suite 710', 'Suite 710'],
  ['12 Main Street, Sault Ste. Marie', undefined],
  ['48 Alder Court', undefined],
])('the unit in “%s” is %s', (address, unit) => {
  expect(findTypedUnit(address)).toBe(unit);
});

describe('the current home', () => {
  let home: ResidentUnit | Error | undefined;
  let places: (() => void)[];
  let components = ALDER;

  const answer = async ({ url }: FetcherRequest) => {
    if (url === '/resident/unit') {
      if (home instanceof Error) throw home;
      return { data: home };
    }
    if (url === '/property/details' || url.endsWith('/slow'))
      await new Promise<void>((resolve) => places.push(resolve));
    return {
      data: { result: { address_components: components, geometry: { location: { lat: '40.6', lng: '-73.9' } } } },
    };
  };
  const post = jest.fn(async () => ({ data: 'saved' }));
  const extra = { fetcher: { get: answer, post }, handleError: () => {} } as unknown as ThunkExtra;
  const tellError = jest.fn();
  const open = () => {
    const store = createAppStore(
      extra,
      {},
      { middleware: [residenceMiddleware, notificationBanners({ showErrorBanner: tellError, showInfoBanner() {} })] },
    );
    setStore(store);
    places = [];
    return store;
  };

  test('is completed from its place, kept over a failed load, and gone after logout', async () => {
    const { dispatch, getState } = open();
    home = { uuid: 'a', googlePlaceId: 'p1' };
    await dispatch(getCurrentUnitAndDetails());
    expect(getState().property).toMatchObject({
      loadAttempted: true,
      data: { lineOne: '48 Alder Court', zip: '11201', propertyLatitudeLongitude: '(40.6,-73.9)' },
    });

    home = new Error('refused');
    await dispatch(getCurrentUnitAndDetails());
    expect(getState().property).toMatchObject({ loading: false, data: { uuid: 'a' } });

    await dispatch(logoutUser());
    expect(getState().property).toEqual({ loading: false, loadAttempted: false });
  });

  test('keeps its street when its place has none', async () => {
    const { dispatch, getState } = open();
    home = { uuid: 'farm', googlePlaceId: 'p5', lineOne: 'Maple Farm' };
    components = ALDER.slice(2);
    await dispatch(getCurrentUnitAndDetails());
    components = ALDER;
    expect(getState().property.data).toMatchObject({ lineOne: 'Maple Farm', city: 'Brooklyn', zip: '11201' });
  });

  test('keeps its own address when the look-up for the former one answers late', async () => {
    const { dispatch, getState } = open();
    home = { uuid: 'old', googlePlaceId: 'p2', inNetwork: true };
    await dispatch(getCurrentUnitAndDetails());
    home = { uuid: 'new', lineOne: '9 Quay', city: 'Boston', propertyLatitudeLongitude: '(42,-71)' };
    await dispatch(getCurrentUnitAndDetails());
    expect(places).toHaveLength(1);
    for (const finish of places) finish();
    await new Promise((resolve) => setTimeout(resolve));
    expect(selectAddressComponents(getState())).toMatchObject({ lineOne: '9 Quay' });
    expect(selectAddressCoordinates(getState())).toEqual({ lat: 42, lng: -71 });
  });

  test('does not give way to the former one whose address is found late', async () => {
    const { dispatch, getState } = open();
    home = { uuid: 'former', googlePlaceId: 'slow', lineOne: '1 Elm', propertyLatitudeLongitude: '(42,-71)' };
    const loading = dispatch(getCurrentUnitAndDetails());
    await new Promise((resolve) => setTimeout(resolve));
    home = { uuid: 'new', inNetwork: true };
    await dispatch(followHomeChange());
    for (const finish of places) finish();
    await loading;
    expect(selectUnitUuid(getState())).toBe('new');
  });

  test('keeps the landlord that the member saved when the service sends none, and takes it to no other home', async () => {
    const { dispatch, getState } = open();
    home = { uuid: 'rented', inNetwork: true };
    await dispatch(getCurrentUnitAndDetails());
    dispatch(landlordSaved({ name: 'Rosa', checkMemo: '3R' }));
    dispatch(landlordSaved({ name: undefined, checkMemo: '3L' }));
    await dispatch(getCurrentUnitAndDetails());
    expect(getState().property.data?.landlord).toEqual({ name: 'Rosa', checkMemo: '3L' });
    home = { uuid: 'other', inNetwork: true };
    await dispatch(getCurrentUnitAndDetails());
    expect(getState().property.data?.landlord).toBeUndefined();
  });

  test.each([
    ['removed', undefined, /no longer on your account/, undefined],
    ['replaced', { uuid: 'other' }, /switched to another home/, 'other'],
  ])('that was %s on another device is given up, and the member hears why', async (_, now, message, shown) => {
    const { dispatch, getState } = open();
    home = { uuid: 'held', googlePlaceId: 'p4', inNetwork: true };
    await dispatch(getCurrentUnitAndDetails());
    home = now;
    expect(await recheckShownHome()).toMatch(message);
    expect(selectUnitUuid(getState())).toBe(shown);
    for (const finish of places) finish();
    await new Promise((resolve) => setTimeout(resolve));
    expect(selectAddressComponents(getState())).toEqual({});
    home = new Error('refused');
    await expect(recheckHome(shown)).rejects.toBeDefined();
  });

  const change = { method: 'post', url: '/settings', forHomeOnScreen: true } as const;
  const saveByAction = createServiceAction('test/save', () => change);
  const { saveByMutation } = zelkApiSlice.injectEndpoints({
    endpoints: (build) => ({ saveByMutation: build.mutation<unknown, void>({ query: () => change }) }),
  }).endpoints;

  test.each<[string, ResidentUnit | Error | undefined, string, number, string | undefined]>([
    ['is still held by the service', { uuid: 'shown' }, 'saved', 1, 'shown'],
    ['was switched on another device', { uuid: 'other' }, OTHER_HOME, 0, 'other'],
    ['was removed on another device', undefined, OTHER_HOME, 0, undefined],
    ['can’t be confirmed', new Error('offline'), 'HOME_UNCONFIRMED', 0, 'shown'],
    ['can’t be read', {}, 'HOME_UNCONFIRMED', 0, 'shown'],
  ])('that %s: a change for the home on screen', async (_, held, outcome, sent, shown) => {
    for (const save of [saveByAction, saveByMutation.initiate]) {
      const { dispatch, getState } = open();
      home = { uuid: 'shown' };
      await dispatch(getCurrentUnitAndDetails());
      home = held;
      post.mockClear();
      tellError.mockClear();
      const saved = (dispatch(save(undefined) as never) as unknown as { unwrap: () => Promise<unknown> }).unwrap();
      expect(await saved.catch(({ code }) => code)).toBe(outcome);
      expect([post.mock.calls.length, tellError.mock.calls.length]).toEqual([sent, outcome === OTHER_HOME ? 1 : 0]);
      await new Promise((resolve) => setTimeout(resolve, 10));
      expect(selectUnitUuid(getState())).toBe(shown);
    }
  });

  test('does not come back when its look-up answers after logout', async () => {
    const { dispatch, getState } = open();
    home = { uuid: 'left', googlePlaceId: 'p3', inNetwork: true };
    await dispatch(getCurrentUnitAndDetails());
    await dispatch(logoutUser());
    for (const finish of places) finish();
    await new Promise((resolve) => setTimeout(resolve));
    expect(selectAddressComponents(getState())).toEqual({});
  });
});
