import type { DemoParams } from '@core/services/navigation/route-params';

const video = { url: '/-/static/media/skyline.mp4', alt: 'The neighborhood at dusk', video: null };
const INTRO = 'Some doors in your neighborhood';

/** The demo member is still outside the circle, so its feed leads them to the way in. */
export const demoParams: DemoParams = {
  AmbrelEntryFlow: { params: undefined, shows: INTRO },
  AmbrelApplication: { params: undefined, shows: 'Tell us a little about yourself' },
  AmbrelFeed: { params: undefined, shows: INTRO },
  AmbrelFeedDetail: { params: { postId: 'kitchen-table' }, shows: INTRO },
  AmbrelOfferSheet: { params: { id: 'ambrel-sheet-osteria-lina' }, shows: INTRO },
  AmbrelVideoSheet: {
    params: { video, blogPost: { id: 'welcome-winter', title: 'Winter film' } },
    shows: 'Winter film',
  },
};
