/*
 * Holds the starting groups and posts of two buildings as plain data, which seedCommunity turns
 * into a live community when a building is first asked for. Posts refer to groups by type and to
 * authors by name or demo member key, and ages are hours before that moment. Post ids follow list
 * position, so inserting a post in the middle shifts the ids after it.
 */
import type { SeedBuilding } from './seed.ts';

/**
 * Group ids are built from the building code and the type, so a type may appear only once in a
 * building. A post whose group matches no type here lands in the general feed. The bike rack poll
 * doesn't set isMultiple, so a new answer replaces the earlier one.
 */
export const HARBOR_LANE_SEED: SeedBuilding = {
  groups: [
    {
      type: 'announcements',
      name: 'Harbor Lane Lofts - Announcements',
      description: 'News from the team that runs your building.',
      image: 'home/building',
      neighbors: 34,
      isForEveryone: true,
    },
    {
      type: 'fitness',
      name: 'Fitness - Lakefront riders',
      description: 'Slow rides, good coffee. We leave from the loading dock on Saturdays.',
      image: 'fitness/cycling',
      neighbors: 13,
      startsWith: ['ben'],
    },
    {
      type: 'marketplace',
      name: 'Harbor Lane - Free shelf',
      description: 'Take something, leave something.',
      image: 'home/kitchen',
      neighbors: 20,
    },
  ],
  posts: [
    {
      by: 'Hana Sato',
      age: 2,
      text: 'The freight elevator smells like cinnamon. Whoever it is, please invite me.',
      likes: 14,
      comments: [['Tomás Rivera', '2C. Door’s open until they’re gone.']],
    },
    {
      by: 'Harbor Lane Management',
      group: 'announcements',
      age: 9,
      text: 'The lobby doors get new locks on Monday. Your key fob will keep working.',
      likes: 5,
    },
    {
      by: 'Tomás Rivera',
      group: 'fitness',
      age: 27,
      text: 'Saturday’s ride is twelve flat miles with a stop for pancakes at mile six. Helmets and appetites required.',
      photos: ['dish/brunch'],
      likes: 11,
    },
    {
      by: 'Ingrid Olsen',
      age: 44,
      text: 'Should we ask for a second bike rack in the garage?',
      likes: 8,
      polls: [
        {
          question: 'A second bike rack?',
          options: [
            ['Yes, please', 16],
            ['I’d rather have lockers', 6],
          ],
        },
      ],
    },
    {
      by: 'Hana Sato',
      age: 90,
      text: 'Sunrise over the harbor from the third-floor landing. No filter, just no curtains.',
      photos: ['destination/beach'],
      likes: 25,
    },
  ],
};

/**
 * No group lists starting members, so at first a resident belongs only to the announcements, which
 * are for everyone. The comment on the 56-hour-old post is dated 56 × 1 / 2 = 28 hours back.
 */
export const JUNIPER_HOUSE_SEED: SeedBuilding = {
  groups: [
    {
      type: 'announcements',
      name: 'Juniper House - Announcements',
      description: 'News from the team that runs your building.',
      image: 'home/townhouse',
      neighbors: 22,
      isForEveryone: true,
    },
    {
      type: 'book_club',
      name: 'Juniper House - Book club',
      description: 'One book a month. Finishing it is optional.',
      image: 'event/gallery',
      neighbors: 8,
    },
  ],
  posts: [
    {
      by: 'Felix Baumann',
      age: 5,
      text: 'The lemon tree in the courtyard has an actual lemon. Please admire it with your eyes only.',
      likes: 19,
    },
    {
      by: 'Juniper House Management',
      group: 'announcements',
      age: 30,
      text: 'Fresh paint in the stairwell through Thursday. Mind your sleeves.',
      likes: 3,
    },
    {
      by: 'Yara Mansour',
      age: 56,
      text: 'I’m baking for the whole second floor this weekend. Any allergies I should know about?',
      photos: ['dish/dessert'],
      likes: 12,
      comments: [['Felix Baumann', 'Only to missing out.']],
    },
  ],
};
