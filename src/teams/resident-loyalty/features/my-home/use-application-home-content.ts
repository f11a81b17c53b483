import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import { useGetApplicationByIdQuery, useGetApplicationsByUserIdQuery } from '@core/features/lease-management/requests';
import { isActiveApplication } from '@core/features/lease-management/rules';
import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { skipToken } from '@reduxjs/toolkit/query';
import { useSelector } from 'react-redux';

const selectedApplicationSlice = createSlice({
  name: 'selectedApplication',
  initialState: null as string | null,
  reducers: { setSelectedApplicationId: (_, { payload }: PayloadAction<string | null>) => payload },
});

export const { setSelectedApplicationId } = selectedApplicationSlice.actions;
export const selectSelectedApplicationId = registerSlice(selectedApplicationSlice, 'member');

/** The property decides while the member waits, with My Home open. */
const FOLLOWS_DECISION = { refetchOnFocus: true };

/** The rental application that My Home shows: the one the member chose, or else their first active one. */
export function useApplicationHomeContent() {
  const isOn = Boolean(useFeatureFlags().webResidentApplicationMyHome);
  const storedId = useSelector(selectSelectedApplicationId);
  const stored = useGetApplicationByIdQuery(isOn && storedId ? storedId : skipToken, FOLLOWS_DECISION);
  const needsFallback = storedId === null || (!stored.isUninitialized && !stored.isLoading && !stored.data);
  const list = useGetApplicationsByUserIdQuery(undefined, {
    skip: !(isOn && needsFallback),
    ...FOLLOWS_DECISION,
  });
  const firstActive = list.data?.applications.find(isActiveApplication);
  const id = needsFallback ? (firstActive?.applicationId ?? null) : storedId;
  const fallbackId = isOn && id !== storedId ? id : null;
  const fallback = useGetApplicationByIdQuery(fallbackId ?? skipToken, FOLLOWS_DECISION);
  const { data, isLoading } = fallbackId ? fallback : stored;
  return {
    isApplicationHomeContent: isOn && id !== null && data !== undefined,
    isResolvingApplication: list.isLoading || isLoading || stored.isLoading,
    applicationData: data,
    isLoading,
    selectedApplicationId: id,
    applicationNavigation: {
      id,
      pmcSlug: data?.pmc_slug ?? null,
      propertySlug: data?.property_slug ?? null,
      unitSlug: data?.unit_slug ?? null,
    },
  };
}
