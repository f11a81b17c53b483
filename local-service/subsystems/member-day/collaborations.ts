import type { CollaborationDisplayCard, CollaborationRecord } from '@core/features/member-day/types';
import type { World } from '../../kit/world.ts';
import { type Motif, motifUrl, pictureUrl } from '../pictures/catalog.ts';
import { SIGNATURE_URL } from './articles.ts';
import { currentMemberDay, memberDayPeriod } from './period.ts';

interface Card extends Omit<CollaborationDisplayCard, 'id' | 'position' | 'imageUrl' | 'placement'> {
  motif: Motif;
  /** Shows among the drops as well. */
  isDrop?: boolean;
}

interface Collaborator {
  id: string;
  name: string;
  motif: Motif;
  person: { name: string; title: string; kind: 'woman' | 'man' };
  letter: string[];
  note: string[];
  cards: Card[];
}

const STORE = 'zelkrewards://rewards/collection';

/** One a month, the newest first. */
const COLLABORATORS: Collaborator[] = [
  {
    id: 'marrow-and-clay',
    name: 'Marrow & Clay',
    motif: 'home/kitchen',
    person: { name: 'Odile Marrow', title: 'Potter', kind: 'woman' },
    letter: [
      'I started throwing mugs in a studio the size of a parking spot. Every one of them went to a neighbor.',
      'So when Zelk asked for something that belongs in a first apartment, I knew what to make: the mug you reach for on the first morning, before the boxes are unpacked.',
    ],
    note: [
      'Odile’s mugs have lived in our office kitchen since the day we opened. Nobody has ever put one in the dishwasher by accident.',
      'This month they’re yours to take home. I hope one of them becomes *the* mug.',
    ],
    cards: [
      {
        type: 'COLLECTION_ITEM',
        title: 'Stoneware Mug',
        description: 'For the first morning, thrown by hand in Brooklyn',
        note: 'In the Zelk Collection',
        badge: 'New',
        motif: 'goods/mug',
        link: `${STORE}/p/stoneware-mug`,
        isDrop: true,
      },
      {
        type: 'EXPERIENCE',
        title: 'An evening at the wheel',
        description: 'Small events near you, all month',
        note: 'Book with points or a card',
        motif: 'event/gallery',
        link: 'zelkrewards://experiences',
      },
      {
        type: 'DINING_EXPERIENCE',
        title: 'Dinner on her plates',
        description: 'Osteria Lina serves on Marrow & Clay',
        note: 'Earn points on the check',
        motif: 'dish/pasta',
        link: 'zelkrewards://merchant/osteria-lina',
      },
    ],
  },
  {
    id: 'harbor-wool',
    name: 'Harbor Wool',
    motif: 'home/living-room',
    person: { name: 'Tomas Reyes', title: 'Weaver', kind: 'man' },
    letter: [
      'A blanket is the one thing in an apartment that everyone fights over. We weave ours a little wider for that reason.',
      'The pattern is the view from our loom: the harbor at five in the afternoon, in December.',
    ],
    note: ['Tomas mailed us a sample in November. It never made it back into the box.'],
    cards: [
      {
        type: 'BRANDED_MERCH',
        title: 'The five o’clock blanket',
        description: 'Wide enough for two',
        note: 'In the Zelk Collection',
        motif: 'goods/blanket',
        link: STORE,
        isDrop: true,
      },
    ],
  },
  {
    id: 'night-press',
    name: 'Night Press',
    motif: 'event/gallery',
    person: { name: 'Mira Solberg', title: 'Printmaker', kind: 'woman' },
    letter: ['I draw windows. Not the views, the windows: who left a plant there, who never closes the blinds.'],
    note: ['Mira’s prints hang in more of our members’ hallways than any others. Now there are three new ones.'],
    cards: [
      {
        type: 'COLLECTION_ITEM',
        title: 'Three windows',
        description: 'A set of prints, signed',
        note: 'In the Zelk Collection',
        motif: 'goods/poster',
        link: STORE,
        isDrop: true,
      },
    ],
  },
  {
    id: 'slow-roast',
    name: 'Slow Roast',
    motif: 'dining/cafe',
    person: { name: 'Amara Osei', title: 'Roaster', kind: 'woman' },
    letter: ['We roast on Tuesdays, so that Wednesday smells right. Come by; the door is open.'],
    note: ['The best cup within a five-minute walk of our first building, and the reason we picked the building.'],
    cards: [
      {
        type: 'CUSTOM',
        title: 'A cup at the roastery',
        description: 'Cafés near you that give points',
        note: 'Earn points automatically',
        motif: 'dish/coffee',
        link: 'zelkrewards://neighborhood/categories/DINING.CATEGORY',
        isDrop: true,
      },
    ],
  },
];

/** The member day before a given one. */
const previousPeriod = ({ velloraPeriodStart }: { velloraPeriodStart: string }) => {
  const start = new Date(velloraPeriodStart);
  return memberDayPeriod(new Date(Date.UTC(start.getUTCFullYear(), start.getUTCMonth() - 1, 1, 12)));
};

/** That of the running or next member day, then those of the months before. */
export function listCollaborations(world: World): CollaborationRecord[] {
  let period = currentMemberDay(world);
  return COLLABORATORS.map(({ id, name, motif, person, letter, note, cards }) => {
    const { velloraPeriodStart: startDate, velloraPeriodEnd: endDate } = period;
    period = previousPeriod(period);
    return {
      id,
      collaboratorName: name,
      startDate,
      endDate,
      pageDisplayInfo: {
        heroImageUrl: motifUrl(motif, id, { width: 1000, height: 760 }),
        imageUrl: motifUrl(motif, id, { width: 500, height: 660 }),
        guestLetter: letter.join('\n\n'),
        guestSignature: person.name,
        guestTitle: `${person.title}, ${name}`,
        guestImageUrl: pictureUrl('portrait', person.kind, person.name, { width: 160, height: 160 }),
        founderNote: note.join('\n\n'),
        founderSignatureUrl: SIGNATURE_URL,
      },
      displayCards: cards.flatMap(({ motif: cardMotif, isDrop, ...card }, index) => {
        const picture = motifUrl(cardMotif, `${id}-${index}`, { width: 680, height: 382 });
        const placements = isDrop
          ? (['EXPLORE_COLLABORATION', 'VELLORA_DROPS'] as const)
          : (['EXPLORE_COLLABORATION'] as const);
        return placements.map((placement) => ({
          ...card,
          id: `${id}-${index}-${placement}`,
          placement,
          position: index + 1,
          imageUrl: picture,
        }));
      }),
    };
  });
}
