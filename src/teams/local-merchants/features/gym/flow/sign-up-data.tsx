import type { SelectedMembership } from '@core/features/gym/types';
import { type CalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { parseInTimezone } from '@core/services/time/date-time';
import { createContext, type ReactNode, useContext, useState } from 'react';
import { getSignUpBonusesForClub, type SignUpBonusOption } from './bonuses';

/** The club that a flow works with. */
export interface SelectedLocation {
  /** The partner's own id. */
  id: string;
  name: string;
  /** Empty when the club has none. */
  region: string;
  imageUrl: string;
  zelkLocationId: string;
  timezone?: string;
}

/** Today on the club's calendar, which may be a day ahead of the device's. */
export const todayAtClub = (club?: Pick<SelectedLocation, 'timezone'>): CalendarDate =>
  toCalendarDate(club?.timezone ? parseInTimezone(new Date(), club.timezone) : new Date());

/** What the confirmation shows. */
export interface EquinoxCheckoutResult {
  lines: { label: string; amount: string }[];
  total: { label: string; amount: string };
  /** As the checkout form holds it: "card-12". */
  paymentMethodId: string;
}

/** What the steps have chosen so far. */
export interface SignUpData {
  selectedLocation?: SelectedLocation;
  selectedMembership?: SelectedMembership;
  selectedBonus?: SignUpBonusOption;
  /** YYYY-MM-DD; today when the member hasn't chosen. */
  selectedStartDate?: string;
  checkoutResult?: EquinoxCheckoutResult;
}

/** The chosen day, or today when there is none or it has passed at the club. */
export function getStartDate({ selectedLocation, selectedStartDate = '' }: SignUpData): string {
  const today = todayAtClub(selectedLocation);
  return selectedStartDate > today ? selectedStartDate : today;
}

/** Another club may not offer the chosen bonus. Whether it has the chosen plan shows when its plans are there. */
export function withLocation(data: SignUpData, selectedLocation: SelectedLocation): SignUpData {
  if (selectedLocation.id === data.selectedLocation?.id) return { ...data, selectedLocation };
  const offersBonus = getSignUpBonusesForClub(selectedLocation.name).some(({ id }) => id === data.selectedBonus?.id);
  return {
    ...data,
    selectedLocation,
    selectedBonus: offersBonus ? data.selectedBonus : undefined,
  };
}

function useSignUpDataState() {
  const [stepData, setData] = useState<SignUpData>({});
  const setter =
    <Field extends keyof SignUpData>(field: Field) =>
    (value: SignUpData[Field]) =>
      setData((data) => ({ ...data, [field]: value }));
  return {
    stepData,
    setSelectedLocation: (location: SelectedLocation) => setData((data) => withLocation(data, location)),
    setSelectedMembership: setter('selectedMembership'),
    setSelectedBonus: setter('selectedBonus'),
    setSelectedStartDate: setter('selectedStartDate'),
    setCheckoutResult: setter('checkoutResult'),
    resetData: () => setData({}),
  };
}

const SignUpDataContext = createContext<ReturnType<typeof useSignUpDataState> | null>(null);

export const EquinoxSignUpDataProvider = ({ children }: { children: ReactNode }) => (
  <SignUpDataContext value={useSignUpDataState()}>{children}</SignUpDataContext>
);

export function useEquinoxSignUpData() {
  const data = useContext(SignUpDataContext);
  if (!data) throw new Error('useEquinoxSignUpData must be used within an EquinoxSignUpDataProvider');
  return data;
}
