/** The travelers that a member has saved. */

import type {
  BookingPassenger,
  SavedIdentityDocument,
  SavedLoyaltyProgram,
  TravelerProfile,
} from '@travel/travelers/types';
import { z } from 'zod';
import { refuse } from '../../../kit/answer.ts';
import type { Exchange, Route } from '../../../kit/types.ts';
import { piece, type World } from '../../../kit/world.ts';
import { ADA_ID, members } from '../../start/members.ts';

/**
 * Each traveler's profile lists a program for these airlines and no others. Numbers told for
 * another airline are dropped.
 */
const AIRLINES: [code: string, airline: string, program: string][] = [
  ['UA', 'United Airlines', 'MileagePlus'],
  ['DL', 'Delta Air Lines', 'SkyMiles'],
  ['AA', 'American Airlines', 'AAdvantage'],
  ['B6', 'JetBlue', 'TrueBlue'],
];

/**
 * Airlines without a number still get an entry, with null. update finds programs by these ids,
 * such as lp_ua, and completeProfiles by airline code.
 */
const programsWith = (numbers: Record<string, string> = {}): SavedLoyaltyProgram[] =>
  AIRLINES.map(([airlineIataCode, airlineName, name]) => ({
    id: `lp_${airlineIataCode.toLowerCase()}`,
    airlineIataCode,
    airlineName,
    name,
    frequentFlyerNumber: numbers[airlineIataCode] ?? null,
  }));

/**
 * The lists are made anew on each call, as completeProfiles changes them in place and travelers
 * mustn't share them.
 */
const profile = (fields: Partial<TravelerProfile> & { id: string }): TravelerProfile => ({
  type: 'adult',
  loyaltyPrograms: programsWith(),
  identityDocuments: [],
  ...fields,
});

/**
 * Picks just the fields that a profile shares with the account. For an unknown member they are all
 * undefined.
 */
const accountOf = (world: World, memberId: string) => {
  const { firstName, lastName, dateOfBirth, email, phoneNumber } =
    members(world).find(({ id }) => id === memberId) ?? {};
  return { firstName, lastName, dateOfBirth, email, phoneNumber };
};

/** By member. The first is their own: of what their account knows too, it holds only what they saved otherwise here. */
const profiles = piece('traveler-profiles', (world) => {
  // Counted from the world's own clock, so the passport is valid whatever year the world is set
  // to: 2030 gives 2036-05-20.
  const expiresOn = `${world.now().getUTCFullYear() + 6}-05-20`;
  // Ada's own entry leaves out her name, birth date, email and phone, which listProfiles takes
  // from her account. Jonah has no account behind him, so his entry holds them all.
  return new Map<string, TravelerProfile[]>([
    [
      ADA_ID,
      [
        profile({
          id: 'tp_ada',
          title: 'ms',
          gender: 'female',
          weight: 140,
          weightUnit: 'POUNDS',
          loyaltyPrograms: programsWith({ UA: 'MP482910', B6: '2093847561' }),
          identityDocuments: [
            { documentType: 'passport', uniqueIdentifier: 'X48210937', issuingCountryCode: 'US', expiresOn },
            { documentType: 'known_traveler_number', uniqueIdentifier: 'TT98124K5', issuingCountryCode: 'US' },
          ],
        }),
        profile({
          id: 'tp_jonah',
          firstName: 'Jonah',
          lastName: 'Reyes',
          title: 'mr',
          gender: 'male',
          dateOfBirth: '1989-11-02',
          email: 'jonah@zelk.test',
          phoneNumber: '+12125550162',
        }),
      ],
    ],
  ]);
});

/**
 * A member without an entry gets one with just their own profile. It is stored at once and
 * returned as the live array, so what completeProfiles and update write into it is kept.
 */
function profilesOf(world: World, memberId: string): TravelerProfile[] {
  const all = profiles(world);
  const own = all.get(memberId) ?? [profile({ id: `tp_${memberId}` })];
  all.set(memberId, own);
  return own;
}

/**
 * Only the first profile is laid over the account. Saved fields come last and win, even when one
 * was saved as null.
 */
const listProfiles = (world: World, memberId: string): TravelerProfile[] =>
  profilesOf(world, memberId).map((saved, index) => (index ? saved : { ...accountOf(world, memberId), ...saved }));

/** What a saved traveler lacks and a booking told: the next one doesn't ask for it again. */
export function completeProfiles(world: World, memberId: string, passengers: BookingPassenger[]) {
  // This view includes the account's values, which the stored own profile lacks. Names are matched
  // here, and the same index then finds the stored profile to write to.
  const known = listProfiles(world, memberId);
  for (const { givenName, familyName, bornOn, title, gender, ...passenger } of passengers) {
    const index = known.findIndex(({ firstName, lastName }) => firstName === givenName && lastName === familyName);
    const saved = profilesOf(world, memberId)[index];
    // A passenger whose names match no saved traveler exactly is skipped, not added.
    if (!saved) continue;
    // Tested on the merged view: a date that the account knows must not be copied into the
    // profile, where it would stop following the account.
    if (!known[index]?.dateOfBirth) saved.dateOfBirth = bornOn;
    saved.title ??= title;
    saved.gender ??= gender;
    for (const { airlineIataCode, accountNumber } of passenger.loyaltyProgrammeAccounts ?? []) {
      const program = saved.loyaltyPrograms?.find((candidate) => candidate.airlineIataCode === airlineIataCode);
      // Fills an empty number but keeps one that was saved before.
      if (program) program.frequentFlyerNumber ??= accountNumber;
    }
    const documents = saved.identityDocuments ?? [];
    for (const { type, ...document } of passenger.identityDocuments ?? []) {
      // One document of a type is enough. A passport told by the booking is ignored when the
      // profile has one already.
      if (documents.every(({ documentType }) => documentType !== type))
        documents.push({ documentType: type, ...document });
    }
    saved.identityDocuments = documents;
  }
}

/**
 * The key has to be there, but its value may be null.
 */
const text = z.string().nullable();
/**
 * Extra keys pass, so a client can send back a program as it was listed. The number must be a
 * string, and an empty one clears it.
 */
const loyaltyProgram = z.looseObject({
  id: z.string(),
  airlineIataCode: text.optional(),
  frequentFlyerNumber: z.string(),
});
const identityDocument = z.looseObject({
  documentType: z.enum(['passport', 'known_traveler_number', 'passenger_redress_number', 'tax_id']),
  uniqueIdentifier: z.string(),
  issuingCountryCode: text.optional(),
  expiresOn: z.iso.date().nullish(),
});

const updateBody = z.strictObject({
  profileId: z.string(),
  firstName: text,
  middleName: text,
  lastName: text,
  dateOfBirth: z.iso.date().nullable(),
  gender: z.enum(['male', 'female']).nullable(),
  title: z.string().optional(),
  email: text,
  phoneNumber: text,
  loyaltyPrograms: z.array(loyaltyProgram),
  identityDocuments: z.array(identityDocument),
  weight: z.number().int().positive().nullable(),
  weightUnit: z.enum(['POUNDS', 'KILOGRAMS']).nullable(),
});

/**
 * Replaces the stored profile with a newly built one, so a field of one's own that equals the
 * account again drops out and follows the account from then on.
 */
function update({ world, memberId, body }: Exchange<z.infer<typeof updateBody>>): TravelerProfile {
  const { profileId, loyaltyPrograms, identityDocuments, ...fields } = body;
  const all = profilesOf(world, memberId);
  const index = all.findIndex(({ id }) => id === profileId);
  const saved = all[index];
  if (!saved) throw refuse({ status: 404, code: 'PROFILE_NOT_FOUND' });
  // Programs that weren't sent stay as they are, and sent ones with an unknown id are ignored.
  const programs = (saved.loyaltyPrograms ?? []).map((program) => {
    const changed = loyaltyPrograms.find(({ id }) => id === program.id);
    return changed ? { ...program, frequentFlyerNumber: changed.frequentFlyerNumber || null } : program;
  });
  // A type that was sent replaces all saved documents of that type. A passport with an empty
  // identifier thus removes the saved passport, while a known traveler number that wasn't sent
  // remains.
  const changedTypes = new Set(identityDocuments.map(({ documentType }) => documentType as string));
  const documents = [
    ...(saved.identityDocuments ?? []).filter(({ documentType }) => !changedTypes.has(documentType)),
    ...(identityDocuments as SavedIdentityDocument[]).filter(({ uniqueIdentifier }) => uniqueIdentifier),
  ];
  // Only the member's own profile, at index 0, is compared with the account. For others each value
  // that isn't null counts as a change.
  const account: Record<string, unknown> = index ? {} : accountOf(world, memberId);
  // Null counts as undefined here. Null for a phone number that the account lacks isn't saved, but
  // null for one that it has is saved and hides it.
  const changes = Object.entries(fields).filter(([key, value]) => (value ?? undefined) !== account[key]);
  // The type can't be sent, and the title may be left out, so both are carried over. A title that
  // was sent comes later in the spread and wins.
  const { type, title } = saved;
  const lists = { loyaltyPrograms: programs, identityDocuments: documents };
  all[index] = profile({ id: profileId, type, title, ...Object.fromEntries(changes), ...lists });
  return all[index];
}

export const profileRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/travel/traveler-profiles',
    handle: ({ world, memberId }) => listProfiles(world, memberId),
  },
  { host: 'api', method: 'POST', path: '/travel/traveler-profiles/update', body: updateBody, handle: update },
];
