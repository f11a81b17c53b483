/*
 * Maps routes of the circle to sample params and to a text under shows, some with the member to
 * use. The post and sheet ids refer to records that have to exist under the same ids.
 */
import type { DemoParams } from '@core/services/navigation/route-params';

/**
 * With the inner video null, PostVideo finds no thumbnailUrl and has just the outer url and alt to
 * go by.
 */
const video = { url: '/-/static/media/skyline.mp4', alt: 'The neighborhood at dusk', video: null };
const INTRO = 'Some doors in your neighborhood';

export const demoParams: DemoParams = {
  AmbrelEntryFlow: { params: undefined, shows: INTRO },
  AmbrelApplication: { params: undefined, shows: 'Tell us a little about yourself' },
  AmbrelFeed: { member: 'cora', params: undefined, shows: 'The table by the kitchen door' },
  AmbrelFeedDetail: { member: 'cora', params: { postId: 'kitchen-table' }, shows: 'My grandmother’s recipe' },
  AmbrelOfferSheet: { member: 'cora', params: { id: 'ambrel-sheet-osteria-lina' }, shows: 'Dinner’s on Lina' },
  AmbrelVideoSheet: {
    params: { video, blogPost: { id: 'welcome-winter', title: 'Winter film' } },
    shows: 'Winter film',
  },
};
