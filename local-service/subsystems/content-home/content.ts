/*
 * Maps each top-level content query field to a resolver that reads the home content of the current
 * world. List fields pass through matching, which applies the query's arguments.
 */
import { type ContentField, matching } from '../../kit/content.ts';
import { homeContent, homeFeed } from './world.ts';

/**
 * Any missing level of the filter ends in an empty id instead of an error.
 */
const wantedContentId = (args: Record<string, unknown>) =>
  (args.filter as { contentId?: { eq?: string } } | undefined)?.contentId?.eq ?? '';

export const homeContentFields: ContentField[] = [
  { name: 'frontendNav', resolve: ({ world }) => homeContent(world).navigation },
  { name: 'zelkForYou', resolve: ({ world }) => homeFeed(world) },
  { name: 'allHeros', resolve: ({ world, args }) => matching(homeContent(world).heroes, args) },
  { name: 'allChecklistItems', resolve: ({ world, args }) => matching(homeContent(world).checklist, args) },
  {
    name: 'allJsonDataItems',
    // The items are stored by id, so they are turned into records with a contentId that the filter
    // can match.
    resolve: ({ world, args }) =>
      matching(
        Object.entries(homeContent(world).jsonItems).map(([contentId, data]) => ({ contentId, data })),
        args,
      ),
  },
  {
    name: 'jsonDataItem',
    resolve: ({ world, args }) => {
      const id = wantedContentId(args);
      const { jsonItems } = homeContent(world);
      // Checks own keys only, so an id such as "toString" gives null and not an inherited
      // function.
      return Object.hasOwn(jsonItems, id) ? { id: `json-${id}`, data: jsonItems[id] } : null;
    },
  },
];
