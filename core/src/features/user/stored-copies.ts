import { getUserSuccess, getZelkUser, logoutUser } from '@core/features/auth/actions';
import { clearStore } from '@core/features/store/clear-store';
import { userKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import type { Middleware } from '@reduxjs/toolkit';
import { getUserGroups } from './requests';
import { initialState } from './state';
import type { UserState } from './types';

/** What the first frame shows before any request has returned: the member's name and standing. */
export function getHydratedUserState(): UserState {
  return {
    ...initialState,
    firstName: zelkStorage.getString(userKeys.FIRST_NAME) ?? initialState.firstName,
    lastName: zelkStorage.getString(userKeys.LAST_NAME) ?? initialState.lastName,
    accountCreatedOn: zelkStorage.getString(userKeys.ACCOUNT_CREATED_ON) ?? initialState.accountCreatedOn,
    isLoyaltyMember: zelkStorage.getBoolean(userKeys.IS_LOYALTY_MEMBER) ?? initialState.isLoyaltyMember,
  };
}

function eraseCopies() {
  zelkStorage.setString(userKeys.ZELK_MEMBER_ID, '');
  for (const key of [
    userKeys.FIRST_NAME,
    userKeys.LAST_NAME,
    userKeys.ACCOUNT_CREATED_ON,
    userKeys.CURRENT_TIER_NAME,
    userKeys.IS_LOYALTY_MEMBER,
  ]) {
    zelkStorage.remove(key);
  }
}

/** Copies for the next start what the user slice has just taken over, and erases the copies with it. */
export const storedMemberCopies: Middleware<unknown, { user: UserState }> = (store) => (next) => (action) => {
  const result = next(action);
  const { user } = store.getState();
  if (logoutUser.fulfilled.match(action) || clearStore.match(action)) {
    eraseCopies();
  } else if (getUserSuccess.match(action)) {
    zelkStorage.setString(userKeys.ZELK_MEMBER_ID, user.zelkMemberId);
    if (action.payload.response?.profile?.accountCreatedOn) {
      zelkStorage.setString(userKeys.ACCOUNT_CREATED_ON, user.accountCreatedOn);
    }
  } else if (getZelkUser.match(action)) {
    zelkStorage.setString(userKeys.FIRST_NAME, user.firstName);
    zelkStorage.setString(userKeys.LAST_NAME, user.lastName);
  } else if (getUserGroups.fulfilled.match(action)) {
    zelkStorage.setBoolean(userKeys.IS_LOYALTY_MEMBER, user.isLoyaltyMember);
  }
  return result;
};
