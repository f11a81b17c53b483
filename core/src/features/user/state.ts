import { getUserSuccess, getZelkUser, logoutUser } from '@core/features/auth/actions';
import { clearStore } from '@core/features/store/clear-store';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { getUserAgreement, getUserContactDetails, getUserGroups } from './requests';
import { group, type UserState, userAgreement } from './types';

export const initialState: UserState = {
  zelkMemberId: '',
  email: '',
  name: '',
  firstName: '',
  lastName: '',
  phoneNumber: '',
  dateOfBirth: '',
  accountCreatedOn: '',
  cardApplicationDate: '',
  isLoyaltyMember: false,
  isCardholder: false,
  isDuderOveraCardholder: false,
  userIsInternational: false,
  groups: [],
  isLoadingUserGroups: false,
  contactDetails: [],
  agreements: {},
  isRegistered: false,
  useSandbox: false,
  showComponentGallery: false,
};

/** Who the member is, as the ID token, the profile and the member's groups tell it. */
const user = createSlice({
  name: 'user',
  initialState,
  reducers: {
    setShowComponentGallery(state, { payload }: PayloadAction<boolean>) {
      state.showComponentGallery = payload;
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(logoutUser.fulfilled, () => initialState)
      .addCase(clearStore, () => initialState)
      .addCase(getUserSuccess, (state, { payload }) => {
        const profile = payload.response?.profile;
        state.zelkMemberId = profile?.userId || '';
        state.email = profile?.email || '';
        state.name = profile?.name || state.name;
        state.phoneNumber = profile?.phoneNumber || state.phoneNumber;
        state.accountCreatedOn = profile?.accountCreatedOn || state.accountCreatedOn;
      })
      .addCase(getZelkUser, (state, { payload }) => {
        state.name = payload?.name || '';
        state.firstName = payload?.firstName || '';
        state.lastName = payload?.lastName || '';
        state.cardApplicationDate = payload?.cardApplicationDate || state.cardApplicationDate;
        state.dateOfBirth = payload?.dateOfBirth || state.dateOfBirth;
        state.zelkMemberId = payload?.zelkMemberId || state.zelkMemberId;
      })
      .addCase(getUserGroups.pending, (state) => {
        state.isLoadingUserGroups = true;
      })
      .addCase(getUserGroups.fulfilled, (state, { payload }) => {
        const holdsCard = payload.isCardholder || payload.isDuderOveraCardholder;
        state.isLoadingUserGroups = false;
        state.isCardholder = holdsCard;
        state.isLoyaltyMember = holdsCard || payload.isLoyaltyMember;
        state.isDuderOveraCardholder = payload.isDuderOveraCardholder;
        state.userIsInternational = payload.groups.some(({ name }) => name === group.InternationalMembers);
        state.groups = payload.groups;
      })
      .addCase(getUserGroups.rejected, (state) => {
        state.isLoadingUserGroups = false;
      })
      .addCase(getUserContactDetails.fulfilled, (state, { payload }) => {
        state.contactDetails = payload?.contactDetails ?? [];
      })
      .addCase(getUserAgreement.fulfilled, (state, { payload }) => {
        if (payload.type === userAgreement.CREDIT_EDUCATION) state.agreements.creditEducation = payload.timestamp;
      });
  },
});

export const { setShowComponentGallery } = user.actions;
export const userReducer = user.reducer;
