import type { ContentField } from '../../kit/content.ts';
import { DEMO_VIDEO_URL } from '../media/routes.ts';
import { type Motif, motifUrl, pictureUrl } from '../pictures/catalog.ts';

export function imageAsset(motif: Motif, seed: string, alt = '') {
  const url = motifUrl(motif, seed, { width: 800, height: 600 });
  return { url, alt, responsiveImage: { src: url, width: 800, height: 600, alt } };
}

export const videoAsset = (motif: Motif, seed: string, alt: string) => {
  const { url: thumbnailUrl, responsiveImage } = imageAsset(motif, seed, alt);
  const video = { streamingUrl: DEMO_VIDEO_URL, thumbnailUrl, mp4Url: DEMO_VIDEO_URL };
  return { url: DEMO_VIDEO_URL, alt, video, responsiveImage };
};

export const QUESTIONS = [
  {
    questionId: 'neighborhood',
    required: true,
    body: 'What do you love about your neighborhood?',
    multiline: true,
    characterLimit: 400,
  },
  {
    questionId: 'table',
    required: true,
    body: 'Who would you bring to dinner, and where would you take them?',
    multiline: true,
    characterLimit: 400,
  },
  { questionId: 'instagram', required: false, body: 'Instagram handle', multiline: false, characterLimit: 60 },
];

const feature = (id: string, title: string, body: string) => ({
  _modelApiKey: 'editorial_highlight_text_block',
  id: `ambrel-${id}`,
  title,
  body,
  createdAt: '2026-01-05T14:00:00.000Z',
});

const logoOf = (name: string) => ({
  url: pictureUrl('logo', 'mark', name, { width: 168, height: 168 }),
  alt: name,
});

const requestFlow = {
  _modelApiKey: 'ambrel_request_flow',
  id: 'ambrel-request-flow',
  ambrelLogoAnimation: null,
  introBody: 'Some doors in your neighborhood don’t have a sign.',
  introVideo: videoAsset('destination/city', 'ambrel-intro', 'The skyline at dusk'),
  backgroundVideo: videoAsset('dining/terrace', 'ambrel-background', ''),
  zelkLogo: null,
  ambrelLogo: logoOf('Ambrel'),
  ambrelLightmodeLogo: logoOf('Ambrel'),
  accessHeading: 'The neighborhood, from the inside',
  ambrelFeatures: [
    feature('tables', 'Tables that aren’t listed', 'Kitchen counters, first seatings and menus in the making.'),
    feature('gifts', 'Gifts from the owners', 'Credits and extras that only members can claim.'),
    feature('stories', 'Stories worth your evening', 'Written by the people who cook, build and coach around you.'),
  ],
  applicationBody: 'Ambrel is small on purpose. **Tell us a little about yourself**, and we’ll get back to you soon.',
  questions: QUESTIONS,
  terms:
    'By applying, you agree that our membership team may read your answers. Applying is free and doesn’t affect your points or status.',
  submittedBody: 'Your application is in. We read every one ourselves, and we’ll email you as soon as there’s news.',
};

export const circleEntryContent: ContentField[] = [{ name: 'ambrelRequestFlow', resolve: () => requestFlow }];
