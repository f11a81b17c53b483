import type { ContentField } from '../../kit/content.ts';
import { type Motif, motifUrl } from '../pictures/catalog.ts';
import type { ExperienceCategory } from './catalog.ts';

interface SectionTexts {
  icon: string;
  /** Without one, the app has its own. */
  description?: string;
  /** Shown while nothing is on. */
  teaser: [title: string, text: string, Motif];
}

const SECTIONS: Record<ExperienceCategory, SectionTexts> = {
  DINING: {
    icon: 'fork-knife',
    teaser: ['The next menu is cooking', 'New tables open every week.', 'dining/bistro'],
  },
  COMEDY: { icon: 'microphone', teaser: ['The comics are writing', 'New shows are on the way.', 'event/theater'] },
  ENTERTAINMENT: {
    icon: 'music-note',
    teaser: ['Soundcheck', 'The next shows go up soon.', 'event/concert'],
  },
  FITNESS: {
    icon: 'barbell',
    description: 'Move somewhere new, with coaches from studios around the corner.',
    teaser: ['Catch your breath', 'New sessions are on the way.', 'fitness/yoga'],
  },
  TRAVEL: {
    icon: 'airplane-tilt',
    description: 'Small trips that feel like a day away.',
    teaser: ['Pack light', 'New escapes are on the way.', 'hotel/pool'],
  },
};

export const experienceContent: ContentField[] = [
  {
    name: 'experiencesTab',
    resolve: () => ({
      _modelApiKey: 'experiences_tab',
      id: 'experiences-tab',
      sections: Object.entries(SECTIONS).map(
        ([
          category,
          {
            icon,
            description,
            teaser: [title, text, motif],
          },
        ]) => ({
          _modelApiKey: 'experience_section_block',
          id: `experiences-${category}`,
          launchDateTime: null,
          icon: { _modelApiKey: 'icon', id: `icon-${icon}`, name: icon, derizName: `${icon}-regular` },
          header: null,
          description: description ?? null,
          variant: `${category.toLowerCase()}_experiences`,
          benefitCoverId: null,
          drillIn: { id: `experiences-${category}`, slug: category.toLowerCase() },
          fallbackCampaigns: [
            {
              _modelApiKey: 'archived_campaign',
              title,
              badgeTitle: null,
              description: text,
              ctaText: null,
              featuredInlineBenefitTitle: null,
              featuredInlineBenefitDescription: null,
              badgeIconName: icon,
              heroImageUrl: motifUrl(motif, category, { width: 900, height: 500 }),
              coverImageUrl: motifUrl(motif, category, { width: 900, height: 500 }),
              disclaimers: null,
            },
          ],
        }),
      ),
    }),
  },
];
