/*
 * Checks the home content against the queries that the app really sends. One test looks at the
 * queries' own variables; the other runs them through answerContent and inspects the tabs, the
 * feed and single records.
 */
import { CONTENT_CARD_HEROS_QUERY, CONTENT_CARD_LIST_QUERIES } from '@core/services/content/queries/content-cards';
import { GET_JSON_DATA_ITEM_QUERY } from '@core/services/content/queries/json-data-item';
import { NAVIGATION_TABS_QUERY_BASIC } from '@core/services/content/queries/navigation-tabs';
import { ZELK_FOR_YOU_GENERAL_QUERY, ZELK_FOR_YOU_QUERY } from '@core/services/content/queries/zelk-for-you';
import { buildSchema, NoUndefinedVariablesRule, parse, validate } from 'graphql';
import { answerContent } from '../../kit/content.ts';
import { World } from '../../kit/world.ts';
import { homeContentFields } from './content.ts';

/**
 * Validation needs some schema, but the one rule that runs looks only at variables, so this one
 * need not know the queried fields.
 */
const schema = buildSchema('type Query { any: String }');

/**
 * Each call gets a new World, so no answer depends on an earlier one. It also fails when a query
 * asks for a field that homeContentFields does not resolve.
 */
const ask = (query: string, variables = {}) => {
  const { data, unknown } = answerContent(
    homeContentFields,
    { query, variables },
    { world: new World(), now: () => new Date() },
  );
  expect(unknown).toEqual([]);
  // A round trip through JSON leaves what a client would receive, without undefined fields.
  return JSON.parse(JSON.stringify(data));
};

test.each([
  NAVIGATION_TABS_QUERY_BASIC,
  ZELK_FOR_YOU_QUERY,
  ZELK_FOR_YOU_GENERAL_QUERY,
  CONTENT_CARD_HEROS_QUERY,
  CONTENT_CARD_LIST_QUERIES,
  GET_JSON_DATA_ITEM_QUERY,
])('declares every variable that it uses: %#', (query) => {
  expect(validate(schema, parse(query), [NoUndefinedVariablesRule])).toEqual([]);
});

test('the app gets its tabs, its feed and the records that it names', () => {
  const { frontendNav } = ask(NAVIGATION_TABS_QUERY_BASIC);
  // Comparing the keys as a list checks the order of the tabs too.
  expect(Object.keys(frontendNav)).toEqual([
    'zelkForYou',
    'payRent',
    'payMortgage',
    'neighborhood',
    'travel',
    'wallet',
  ]);
  expect(frontendNav.wallet[0].tab).toMatchObject({ id: 'Cards', tabIcon: { url: expect.any(String) } });

  const { zelkForYou, allHeros } = ask(ZELK_FOR_YOU_QUERY, { recordId: ['weekend-away'] });
  expect(allHeros).toEqual([expect.objectContaining({ id: 'weekend-away', cta: expect.any(Object) })]);
  // Skips two blocks, so the test depends on points being the third in the feed.
  const [, , points] = zelkForYou.blocks;
  expect(points.sections[0].content[0].link).toMatchObject({ _modelApiKey: 'route' });
  expect(points.sections[0].content[2].link.content[0].text).toMatch(/Earn points/);

  expect(ask(GET_JSON_DATA_ITEM_QUERY, { contentId: 'housing-copy' }).jsonDataItem.data.invoices).toBeDefined();
  // An unknown id must answer null and not throw.
  expect(ask(GET_JSON_DATA_ITEM_QUERY, { contentId: 'nothing' }).jsonDataItem).toBeNull();
});
