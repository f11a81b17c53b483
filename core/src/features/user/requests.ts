import { describeMember } from '@core/features/auth/member-claims';
import type { AuthRoot } from '@core/features/auth/state';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { format } from '@core/services/errors/zelk-error';
import { path } from '@core/services/network/path';
import { Svc } from '@core/services-query/svc';
import { createAsyncThunk } from '@reduxjs/toolkit';
import type { ContactDetail, MemberGroup } from './types';

export interface MemberGroups {
  isCardholder: boolean;
  isDuderOveraCardholder: boolean;
  isLoyaltyMember: boolean;
  groups: MemberGroup[];
}

/** The identity server puts the member's groups into the ID token, so this asks nobody. */
export const getUserGroups = createAsyncThunk('user/getUserGroups', (_: undefined, { getState }): MemberGroups => {
  const member = describeMember((getState() as AuthRoot).auth.idToken);
  const names = Array.isArray(member.claims.groups) ? (member.claims.groups as string[]) : [];
  return {
    isCardholder: member.isCardHolder,
    isDuderOveraCardholder: member.isDuderOveraCardholder,
    isLoyaltyMember: member.isLoyaltyMember,
    groups: names.map((name) => ({ name })),
  };
});

export const getUserContactDetails = createAsyncThunk(
  'user/getUserContactDetails',
  async (_: undefined, { extra, rejectWithValue }) => {
    const { fetcher, handleError } = extra as ThunkExtra;
    const url = path`/user/contacts`;
    try {
      const { data } = await fetcher.get<{ contactDetails?: ContactDetail[] }>({ url, auth: true });
      return data;
    } catch (err) {
      handleError({ err, tags: { operationId: 'getUserContactDetails', path: url, svc: Svc.User } });
      return rejectWithValue(format(err));
    }
  },
);

export const getUserAgreement = createAsyncThunk(
  'user/getUserAgreement',
  async (type: string, { extra, rejectWithValue }) => {
    const { fetcher, handleError } = extra as ThunkExtra;
    const url = path`/user/agreement/${type}`;
    try {
      const { data } = await fetcher.get<{ type: string; timestamp: string }>({ url, auth: true });
      return data;
    } catch (err) {
      handleError({ err, tags: { operationId: 'getUserAgreement', path: url, svc: Svc.UserAgreement } });
      return rejectWithValue(format(err));
    }
  },
);
