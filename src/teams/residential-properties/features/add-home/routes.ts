import type { MaskedContact, UnitOtpContact } from '@core/features/unit-connection/types';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AddressLookup: Record<string, never> | undefined;
    AddUnit: undefined;
    SelectUnit: undefined;
    EnterUnit: undefined;
    VacantUnit: { unitName?: string } | undefined;
    ConfirmAddress: { unitName?: string } | undefined;
    AddressAdded: undefined;
    UnitOtpContacts: { unitUuid: string; maskedUnitContactData: MaskedContact[] };
    UnitOtpConfirm: { unitUuid: string; contact: UnitOtpContact };
  }
}

export const addHomeScreens: RouteEntry[] = [
  { name: 'AddressLookup', path: 'my-home/add', getComponent: lazyScreen(() => import('./screens/AddressLookup')) },
  { name: 'AddUnit', getComponent: lazyScreen(() => import('./screens/AddUnit')) },
  { name: 'SelectUnit', getComponent: lazyScreen(() => import('./screens/SelectUnit')) },
  { name: 'EnterUnit', getComponent: lazyScreen(() => import('./screens/EnterUnit')) },
  { name: 'VacantUnit', getComponent: lazyScreen(() => import('./screens/VacantUnit')) },
  { name: 'ConfirmAddress', getComponent: lazyScreen(() => import('./screens/ConfirmAddress')) },
  { name: 'AddressAdded', getComponent: lazyScreen(() => import('./screens/AddressAdded')) },
  { name: 'UnitOtpContacts', getComponent: lazyScreen(() => import('./screens/UnitOtpContacts')) },
  { name: 'UnitOtpConfirm', getComponent: lazyScreen(() => import('./screens/UnitOtpConfirm')) },
];
