import { selectIsGetUserLoading } from '@core/features/ui/state';
import { createSelector } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import { userSelector } from './selectors';

const memberSelector = createSelector([userSelector, selectIsGetUserLoading], (user, isLoadingUser) => ({
  accountCreatedOn: user.accountCreatedOn,
  zelkMemberId: user.zelkMemberId,
  name: user.name,
  firstName: user.firstName,
  lastName: user.lastName,
  fullName: [user.firstName, user.lastName].filter(Boolean).join(' ').trim(),
  email: user.email,
  dateOfBirth: user.dateOfBirth,
  phoneNumber: user.phoneNumber,
  isRegistered: user.isRegistered,
  isLoadingUser,
}));

/** The signed-in member; the same record until one of its values changes. */
export const useUser = () => useSelector(memberSelector, sameFields);

type Member = ReturnType<typeof memberSelector>;

const sameFields = (a: Member, b: Member) => (Object.keys(a) as (keyof Member)[]).every((key) => a[key] === b[key]);
