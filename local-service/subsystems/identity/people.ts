import type { Exchange } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { ADA_ID, BEN_ID, CORA_ID, DEV_ID, ELI_ID, type Member, members } from '../start/members.ts';

/** What the identity server puts into a member's ID token beside their account. */
interface Standing {
  groups: string[];
  loyaltyNumber: string;
  cardIssuer?: string;
  cardApplicationStatus?: string;
  /** YYYY-MM-DD */
  cardApplicationDate?: string;
  hasSeenDisclosures: boolean;
}

export const standings = piece(
  'identity.standings',
  (): Record<string, Standing> => ({
    [ADA_ID]: {
      groups: ['Cardholders', 'Loyalty Members'],
      loyaltyNumber: '4800 1204 7781',
      cardIssuer: 'Duder Overa',
      cardApplicationStatus: 'APPROVED',
      cardApplicationDate: '2023-03-02',
      hasSeenDisclosures: true,
    },
    [BEN_ID]: { groups: ['Loyalty Members'], loyaltyNumber: '4800 3310 2954', hasSeenDisclosures: false },
    [CORA_ID]: {
      groups: ['Cardholders', 'Loyalty Members'],
      loyaltyNumber: '4800 0927 5516',
      cardIssuer: 'Duder Overa',
      cardApplicationStatus: 'APPROVED',
      cardApplicationDate: '2022-11-15',
      hasSeenDisclosures: true,
    },
    [DEV_ID]: {
      groups: ['Cardholders', 'Loyalty Members'],
      loyaltyNumber: '4800 5163 8402',
      cardIssuer: 'Duder Overa',
      cardApplicationStatus: 'APPROVED',
      cardApplicationDate: '2025-06-10',
      hasSeenDisclosures: true,
    },
    [ELI_ID]: { groups: ['Loyalty Members'], loyaltyNumber: '4800 6948 1137', hasSeenDisclosures: false },
  }),
);

export const findMember = (world: World, id: string): Member | undefined =>
  members(world).find((member) => member.id === id);

export const holdsCard = (world: World, id: string): boolean => Boolean(standings(world)[id]?.cardIssuer);

/** By what a member signs in with: the e-mail address or the phone number in international form. */
export function findByLogin(world: World, loginId: string): Member | undefined {
  const login = loginId.trim().toLowerCase();
  return members(world).find(({ email, phoneNumber }) => email === login || phoneNumber === login);
}

export function memberClaims(world: World, member: Member): Record<string, unknown> {
  const standing = standings(world)[member.id];
  return {
    aud: 'zelk-mobile',
    zelkMemberId: member.id,
    name: `${member.firstName} ${member.lastName}`,
    firstName: member.firstName,
    lastName: member.lastName,
    email: member.email,
    email_verified: true,
    primaryPhone: member.phoneNumber,
    dateOfBirth: member.dateOfBirth,
    groups: standing?.groups ?? [],
    vanityLoyaltyNr: standing?.loyaltyNumber,
    cardIssuer: standing?.cardIssuer,
    cardApplicationStatus: standing?.cardApplicationStatus,
    cardApplicationDate: standing?.cardApplicationDate,
    issuerPostDecisionDisclosuresViewed: standing?.hasSeenDisclosures ?? false,
  };
}

export const memberOf = ({ world, memberId }: Exchange) => findMember(world, memberId) as Member;
