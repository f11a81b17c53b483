import type { UserState } from './types';

interface UserRoot {
  user: UserState;
}

const field =
  <Name extends keyof UserState>(name: Name) =>
  (state: UserRoot): UserState[Name] =>
    state.user[name];

export const userSelector = (state: UserRoot) => state.user;

export const selectUserZelkMemberId = field('zelkMemberId');
export const selectUserAccountCreatedOn = field('accountCreatedOn');
export const selectUserName = field('name');
export const selectUserFirstName = field('firstName');
export const selectUserLastName = field('lastName');
export const selectUserEmail = field('email');
export const selectUserDateOfBirth = field('dateOfBirth');
export const selectUserPhoneNumber = field('phoneNumber');
export const selectUserIsRegistered = field('isRegistered');
export const isLoyaltyMemberSelector = field('isLoyaltyMember');
export const isCardholderSelector = field('isCardholder');
export const selectShowComponentGallery = field('showComponentGallery');
export const cardApplicationDateSelector = field('cardApplicationDate');
export const sandboxSelector = field('useSandbox');

// The same fields under the names that other features read them by.
export const nameSelector = selectUserName;
export const firstNameSelector = selectUserFirstName;
export const lastNameSelector = selectUserLastName;
export const phoneNumberSelector = selectUserPhoneNumber;
export const emailSelector = selectUserEmail;
export const dateOfBirthSelector = selectUserDateOfBirth;
export const isRegisteredSelector = selectUserIsRegistered;
export const memberIdSelector = selectUserZelkMemberId;
export const selectUserId = selectUserZelkMemberId;
