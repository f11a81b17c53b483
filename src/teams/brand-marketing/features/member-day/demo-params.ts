import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  VelloraOffer: { params: { slug: 'bonus-points' }, shows: 'Bonus points, on us' },
  VelloraOfferVideo: { params: { slug: 'bonus-points' }, shows: 'Bonus points, on us' },
  Collaboration: { params: { collaborationId: 'marrow-and-clay' }, shows: 'Why we picked them' },
  Article: { params: { recordId: 'small-kitchens' }, shows: 'Cook like your kitchen is bigger' },
  FitnessEditorial: { params: { recordId: 'ride-before-work' }, shows: 'Available rewards' },
};
