import { describeMember } from '@core/features/auth/member-claims';
import type { AuthRoot } from '@core/features/auth/state';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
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

export const getUserContactDetails = createServiceAction<{ contactDetails?: ContactDetail[] }>(
  'user/getUserContactDetails',
  () => ({
    method: 'get',
    url: '/user/contacts',
    auth: true,
    svc: Svc.User,
    operationId: 'getUserContactDetails',
    schema: s.object({ contactDetails: s.optional(s.list(s.object({}))) }),
  }),
);

/** When the member agreed to something, by the agreement's type. */
export const getUserAgreement = createServiceAction<{ type: string; timestamp: string }, string>(
  'user/getUserAgreement',
  (type) => ({
    method: 'get',
    url: path`/user/agreement/${type}`,
    auth: true,
    svc: Svc.UserAgreement,
    operationId: 'getUserAgreement',
  }),
);
