/*
 * Builds the starting community of a building from its seed data. seedCommunity dates everything
 * back from the given time and derives ids from the building code and list positions, so the same
 * seed gives the same ids on each start. Authors are gathered into users while posts and comments
 * are converted, which is why users is complete only after the activities have been built.
 */
import { HOUR_MS } from '../../kit/clock.ts';
import { type Motif, motifUrl, pictureUrl } from '../pictures/catalog.ts';
import { portraitSeedOf } from '../pictures/people.ts';
import { ALDER_COURT, type Building, HARBOR_LANE, JUNIPER_HOUSE } from '../residence/buildings.ts';
import { DEMO_MEMBERS } from '../start/members.ts';
import { ALDER_COURT_SEED } from './alder-court.ts';
import { HARBOR_LANE_SEED, JUNIPER_HOUSE_SEED } from './other-buildings.ts';
import type { Activity, Community, Group, Poll } from './state.ts';

interface SeedGroup {
  type: string;
  name: string;
  description: string;
  image: Motif;
  /** How many neighbors belong to it, apart from the demo members. */
  neighbors: number;
  /** Keys of the demo members who belong to it from the start. */
  startsWith?: string[];
  /**
   * Counts each resident as a member without listing them in members.
   */
  isForEveryone?: boolean;
  /**
   * Joining then creates a request that waits for approval instead of adding the member directly.
   */
  needsApproval?: boolean;
}

interface SeedPost {
  /** A neighbor's name, or the key of a demo member. */
  by: string;
  /** In hours. */
  age: number;
  text: string;
  /** A group's type; the building's general feed without it. */
  group?: string;
  photos?: Motif[];
  likes: number;
  comments?: (readonly [by: string, text: string])[];
  polls?: { question: string; isMultiple?: boolean; options: (readonly [text: string, votes: number])[] }[];
  /** Of a post with polls; "poll" without it. */
  subtype?: Activity['subtype'];
  moderation?: Activity['moderation'];
}

export interface SeedBuilding {
  groups: SeedGroup[];
  posts: SeedPost[];
}

/**
 * Keyed by the building object itself, so a lookup needs the same instance that the residence
 * module exports.
 */
const SEEDS = new Map<Building, SeedBuilding>([
  [ALDER_COURT, ALDER_COURT_SEED],
  [HARBOR_LANE, HARBOR_LANE_SEED],
  [JUNIPER_HOUSE, JUNIPER_HOUSE_SEED],
]);
const PORTRAIT = { width: 200, height: 200 };
const PHOTO = { width: 800, height: 600 };

/**
 * Each run of characters other than ASCII letters, digits and underscores becomes one dash:
 * "Harbor Lane Management" gives "harbor-lane-management". An accented letter turns into a dash
 * too.
 */
const slug = (name: string) => name.toLowerCase().replace(/\W+/g, '-');
export const userIdOf = (memberId: string) => `resident-${memberId}`;
const memberByKey = (key: string) => DEMO_MEMBERS.find((member) => member.key === key);

/**
 * First names whose authors get a portrait of a woman; a neighbor whose first name isn't listed
 * gets one of a man.
 */
const WOMEN = new Set('Amara Dana Grace Hana Ingrid Mei-Lin Noor Priya Ruth Sofia Yara'.split(' '));

/**
 * Tries a demo member's key first, then a name ending in "Management" for staff, and takes what is
 * left as a neighbor. The id prefixes keep the three kinds apart.
 */
function authorOf(by: string) {
  const member = memberByKey(by);
  if (member) return { id: userIdOf(member.id), name: `${member.firstName} ${member.lastName}` };
  if (by.endsWith('Management')) {
    return { id: `staff-${slug(by)}`, name: by, image: pictureUrl('home', 'building', by, PORTRAIT) };
  }
  const kind = WOMEN.has(by.split(' ')[0] ?? '') ? 'woman' : 'man';
  const image = pictureUrl('portrait', kind, portraitSeedOf(by), PORTRAIT);
  return { id: `neighbor-${slug(by)}`, name: by, image };
}

export function seedCommunity(building: Building, now: Date): Community {
  // A building without a seed starts with an empty community.
  const seed = SEEDS.get(building) ?? { groups: [], posts: [] };
  const before = (hours: number) => new Date(now.getTime() - hours * HOUR_MS).toISOString();
  // After every demo member has moved in, and before the oldest post.
  const joinedAt = before(24 * 90);
  const users: Community['users'] = {};
  // Registers the author as a side effect and returns the id. An author who appears again keeps
  // the first record.
  const authorId = (by: string) => {
    const author = authorOf(by);
    users[author.id] ??= { ...author, created_at: joinedAt };
    return author.id;
  };

  const groups = seed.groups.map(
    ({ image, startsWith = [], neighbors, ...group }): Group => ({
      ...group,
      id: `${building.code.toLowerCase()}-${group.type}`,
      image: motifUrl(image, group.name, { width: 400, height: 400 }),
      neighbors,
      members: startsWith.flatMap((key) => memberByKey(key)?.id ?? []).map(userIdOf),
    }),
  );

  // Comments are spread evenly between the post and now, oldest first: two comments on a
  // 9-hour-old post fall 9 × 2 / 3 = 6 and 9 × 1 / 3 = 3 hours back.
  const activities = seed.posts.map((post, index): Activity => {
    const id = `${building.code.toLowerCase()}-post-${index + 1}`;
    // A post without a group, or with one that matches no type, finds nothing here and goes to the
    // general feed.
    const group = groups.find(({ type }) => type === post.group);
    const polls = (post.polls ?? []).map(
      ({ question, isMultiple = false, options }, pollIndex): Poll => ({
        id: `${id}-poll-${pollIndex + 1}`,
        question,
        isMultiple,
        options: options.map(([text, votes], option) => ({ id: `option-${option + 1}`, text, votes })),
        votes: {},
      }),
    );
    return {
      id,
      authorId: authorId(post.by),
      feed: group ? `${group.type}:${group.id}` : `general:${building.uuid}`,
      text: post.text,
      createdAt: before(post.age),
      revision: 0,
      photos: (post.photos ?? []).map((motif) => motifUrl(motif, id, PHOTO)),
      polls,
      subtype: polls.length > 0 ? (post.subtype ?? 'poll') : undefined,
      neighborLikes: post.likes,
      likes: [],
      bookmarks: [],
      reports: [],
      moderation: post.moderation,
      comments: (post.comments ?? []).map(([by, text], comment, { length }) => ({
        id: `${id}-comment-${comment + 1}`,
        authorId: authorId(by),
        text,
        createdAt: before((post.age * (length - comment)) / (length + 1)),
      })),
    };
  });

  return { propertyUuid: building.uuid, users, groups, activities, requests: [] };
}
