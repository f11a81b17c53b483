import { createSelector } from '@reduxjs/toolkit';
import { type AuthRoot, authOf } from './state';
import { decodeTokenPayload } from './token-payload';
import type { IdTokenInfo, IdTokenUser } from './types';

type Groups = readonly string[] | null | undefined;

const CARDHOLDERS = 'Cardholders';
const DUDER_OVERA_CARDHOLDERS = 'Duder Overa Cardholders';
const INTERNATIONAL_MEMBERS = 'International Members';
const LOYALTY_MEMBERS = 'Loyalty Members';

const contains = (groups: Groups, name: string) => Array.isArray(groups) && groups.includes(name);

export const isDuderOveraCardholder = (groups: Groups) => contains(groups, DUDER_OVERA_CARDHOLDERS);
export const isCardHolder = (groups: Groups) => contains(groups, CARDHOLDERS) || isDuderOveraCardholder(groups);
export const isLoyaltyMember = (groups: Groups) => contains(groups, LOYALTY_MEMBERS);
export const isLoyaltyMemberOnly = (groups: Groups) => isLoyaltyMember(groups) && !isCardHolder(groups);
export const isInternational = (groups: Groups) => contains(groups, INTERNATIONAL_MEMBERS);

/** A date in the token decides alone; only without one do the groups. */
export function userAppliedForCard(payload: Record<string, unknown>): boolean {
  const date = payload.cardApplicationDate;
  return date === undefined || date === null ? isCardHolder(payload.groups as Groups) : Boolean(date);
}

export function getUserInfoFromToken(idToken: string): IdTokenUser | undefined {
  try {
    const claims = decodeTokenPayload(idToken) as IdTokenUser & { primaryPhone?: string; vanityLoyaltyNr?: string };
    return {
      aud: claims.aud,
      name: claims.name,
      firstName: claims.firstName,
      lastName: claims.lastName,
      email: claims.email,
      zelkMemberId: claims.zelkMemberId,
      issuerPostDecisionDisclosuresViewed: claims.issuerPostDecisionDisclosuresViewed,
      phoneNumber: claims.primaryPhone,
      loyaltyId: claims.vanityLoyaltyNr,
      cardApplicationStatus: claims.cardApplicationStatus,
      cardApplicationDate: claims.cardApplicationDate,
      dateOfBirth: claims.dateOfBirth,
      cardIssuer: claims.cardIssuer,
    };
  } catch (error) {
    // Only the kind of failure: a parser's message can quote the token.
    console.log('getUserInfoFromToken Error', (error as Error).name);
    return undefined;
  }
}

function readClaims(idToken: string | undefined): Record<string, unknown> {
  if (!idToken) return {};
  try {
    return { ...decodeTokenPayload(idToken) };
  } catch {
    return {};
  }
}

export function describeMember(idToken: string | undefined): IdTokenInfo {
  const claims = readClaims(idToken);
  const groups = claims.groups as Groups;
  const text = (name: string) => claims[name] as string | undefined;
  return {
    zelkMemberId: text('zelkMemberId'),
    cardApplicationDate: text('cardApplicationDate'),
    cardApplicationStatus: text('cardApplicationStatus'),
    claims,
    dateOfBirth: text('dateOfBirth'),
    email: text('email'),
    emailVerified: claims.email_verified as boolean | undefined,
    firstName: text('firstName') ?? text('name')?.split(' ')[0],
    fullName: text('name'),
    lastName: text('lastName'),
    phoneNumber: text('primaryPhone'),
    issuerPostDecisionDisclosuresViewed: claims.issuerPostDecisionDisclosuresViewed as boolean | undefined,
    isCardHolder: isCardHolder(groups),
    isInternational: isInternational(groups),
    isLoyaltyMember: isLoyaltyMember(groups),
    isDuderOveraCardholder: isDuderOveraCardholder(groups),
    userAppliedForCard: userAppliedForCard(claims),
  };
}

export const idTokenInfoSelector: (state: AuthRoot) => IdTokenInfo = createSelector([authOf], (auth) =>
  describeMember(auth.idToken),
);
