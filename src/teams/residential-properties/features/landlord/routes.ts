import type { AddressFormParams } from '@app/shared/payee/types';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    ConfirmPM: undefined;
    /** `isEditing` changes the saved landlord at once; otherwise the step fills the landlord form. */
    PaymentPayable: { isEditing?: boolean; onSave?: (name: string) => void } | undefined;
    CheckMemo: { isEditing?: boolean } | undefined;
    AddressForm: AddressFormParams | undefined;
  }
}

export const landlordScreens: RouteEntry[] = [
  { name: 'ConfirmPM', getComponent: lazyScreen(() => import('./screens/ConfirmPM')), isHomeForm: true },
  { name: 'PaymentPayable', getComponent: lazyScreen(() => import('./screens/PaymentPayable')), isHomeForm: true },
  { name: 'CheckMemo', getComponent: lazyScreen(() => import('./screens/CheckMemo')), isHomeForm: true },
  { name: 'AddressForm', getComponent: lazyScreen(() => import('./screens/AddressForm')), isHomeForm: true },
];
