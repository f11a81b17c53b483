/*
 * Checks the way from a search result to its token, plan and page, along with gating, field
 * extraction and the choice of concierge prompts. Some tests read the real registries, others
 * build a small configuration through part and planOf to show one merging rule at a time. The plan
 * cache lives as long as the module, so tests that call getDisplayPlan share it.
 */
import { getDisplayPlanFromConfig } from './build-plan';
import { conciergePayloadConfigFromShadowPickupButton, matchConciergePayloadConfig } from './concierge-payloads';
import { merchantCompiledConfigs } from './configs';
import { getDisplayPlan, getPageSectionKeys } from './display-plans';
import { getEntityPageConfig, stripConciergePickupButton } from './entity-pages';
import { DISPLAY_KEY_GATING, evaluateDisplayKeyGating } from './gating';
import { extractFieldData, getConfigSectionKeysFromLayout, isDisplayKeyEnabledInConfig } from './plan-accessors';
import { isValidCategoryToken, tokenizeMerchantCategory } from './tokens';
import type { ConciergePayload, MerchantEntityConfig, PagePart } from './types';

/**
 * Supplies the five required lists as empty, so a test names only those it is about. mainBody
 * stays absent unless given.
 */
const part = (lists: Partial<PagePart>): PagePart => ({
  header: [],
  actionHeader: [],
  actionBody: [],
  actionFooter: [],
  footer: [],
  ...lists,
});
const templateType = { core: 'ACTION_CORE', map: 'FULL_WIDTH_MAP' } as const;
/**
 * `more` is spread last, so it can add a category detail or replace the category and page set
 * here.
 */
const planOf = (lists: Partial<PagePart>, more?: Partial<MerchantEntityConfig>) =>
  getDisplayPlanFromConfig({ category: 'TEST', page: { templateType, core: part(lists) }, ...more }, 'page');

// Without this, the silenced console.error of one test would also hide errors in the tests after
// it.
afterEach(() => jest.restoreAllMocks());

// HOME has no group token and stays a single merchant, while RIDESHARE is a group even when the
// flag is false. EXPERIENCES gets a token that is in neither list.
test.each([
  ['dining', true, 'DINING.MERCHANT_ENTITY'],
  ['TRAVEL', false, 'TRAVEL.MERCHANT_ENTITY.hotel'],
  ['TRAVEL', true, 'TRAVEL.MERCHANT_GROUP'],
  ['FITNESS', true, 'FITNESS.MERCHANT_GROUP'],
  ['PHARMACY', false, 'PHARMACY.MERCHANT_ENTITY'],
  ['HOME', true, 'HOME.MERCHANT_ENTITY'],
  ['RIDESHARE', false, 'RIDESHARE.MERCHANT_GROUP'],
  ['EXPERIENCES', true, 'EXPERIENCES.MERCHANT_ENTITY'],
])('a %s result (group: %s) is %s, and has a configuration if that is valid', (category, merchant_group, token) => {
  expect(tokenizeMerchantCategory({ category, resultData: { merchant_group } })).toBe(token);
  // Ties the list of valid tokens to the display registry: for each token produced here, both must
  // know it or both must not.
  expect(token in merchantCompiledConfigs).toBe(isValidCategoryToken(token));
});

test('a plan keeps the header and footer, drops empty action lists, and lets the later item win', () => {
  const plan = planOf({
    actionHeader: [{ key: 'conciergePickupButton' }, { key: 'score', computed: true }],
    mainBody: {
      bodySections: [
        { name: 'a', displayKeys: [{ key: 'plxOffers' }, { key: 'note', label: { text: 'First' } }] },
        { name: 'b', displayKeys: [{ key: 'plxOffers', screenId: 'offers' }] },
      ],
    },
    footer: [
      { key: 'note', icon: 'own', label: { icon: 'other' }, fields: ['a', { field: 'b', fallbackField: 'c' }, ''] },
    ],
  });
  // The header is empty yet keeps its section, whereas the empty actionBody and actionFooter have
  // none.
  expect(plan.layout.sections.map(({ name }) => name)).toEqual([
    'header',
    'actionHeader',
    'mainBody.a',
    'mainBody.b',
    'footer',
  ]);
  // "score" is missing because the item is marked as computed.
  expect(getConfigSectionKeysFromLayout('actionHeader', plan)).toEqual(['conciergePickupButton']);
  expect(getConfigSectionKeysFromLayout('body', plan)).toEqual(['plxOffers', 'note', 'plxOffers']);
  // The first "plxOffers" has no screenId, so the value comes from the second one, in section "b".
  expect(plan.plxScreenId).toBe('offers');
  // The footer's "note" replaces the body's, so the label "First" is gone. The item's icon "own"
  // beats the label's "other", the object splits into field "b" and fallback "c", and the empty
  // field name is dropped.
  expect(plan.displayKeys.note).toEqual({
    enabled: true,
    dataSource: { icon: 'own', fields: ['a', 'b'], fallbackFields: ['c'] },
  });

  const stripped = stripConciergePickupButton(plan);
  // The actionHeader held only the button and goes with it; the header goes because it was empty
  // already.
  expect(stripped.layout.sections.map(({ name }) => name)).toEqual(['mainBody.a', 'mainBody.b', 'footer']);
  expect(Object.keys(stripped.displayKeys)).toEqual(['plxOffers', 'note']);
});

test('a category detail adds an entry only for a new key', () => {
  const merchantCategoryDetail = [{ key: 'logo', enabled: false }, { key: 'off', enabled: false }, { key: 'on' }];
  const plan = planOf({ header: [{ key: 'logo' }] }, { merchantCategoryDetail });
  // "logo" stays enabled because the header defines it, whatever the detail says. "on" has no flag
  // and counts as enabled, and "absent" has no entry at all.
  expect(['logo', 'off', 'on', 'absent'].map((key) => isDisplayKeyEnabledInConfig(plan, key))).toEqual([
    true,
    false,
    true,
    false,
  ]);
});

test('an unknown token gets one frozen empty plan, and only the display registry reports it', () => {
  // The spy has to be in place before the first getDisplayPlan call for "PETS", since later calls
  // hit the cache and log nothing.
  const error = jest.spyOn(console, 'error').mockImplementation();
  expect(getEntityPageConfig('PETS').pageLayout.header).toEqual([]);
  const plan = getDisplayPlan('PETS', 'page');
  expect(getDisplayPlan('PETS', 'page')).toBe(plan);
  expect([Object.isFrozen(plan), plan.layout.sections, getPageSectionKeys('body', 'PETS')]).toEqual([true, [], []]);
  // One message in all: the entity page and the section keys are silent, and the second plan
  // request is answered from the cache.
  expect(error.mock.calls).toEqual([['No compiled config found for category: PETS']]);
});

test('only a dotted field falls back to the first offer', () => {
  const plan = planOf({
    header: [{ key: 'k', icon: 'star', fields: ['cover_image_url', 'booking_provider.name', 'title', 'gone'] }],
  });
  // "booking_provider.name" is not on the entity itself and is found in the first offer. "title"
  // has no dot, so the offer's title is ignored, and the null "gone" yields no field.
  const entityData = { coverImageUrl: 'c', gone: null, offers: [{ title: 't', booking_provider: { name: 'resy' } }] };
  expect(extractFieldData({ entityData }, plan, 'k').fields).toEqual({
    coverImageUrl: 'c',
    name: 'resy',
    icon: 'star',
  });
  expect(extractFieldData({ entityData }, plan, 'other').fields).toEqual({});
});

// In order: a provider matched despite its capitals, one that is not allowed, a missing id, a
// missing provider and no entity.
test.each([
  [{ id: 'm', booking_provider: { name: 'OpenTable' } }, true],
  [{ id: 'm', booking_provider: { name: 'tock' } }, false],
  [{ booking_provider: { name: 'resy' } }, false],
  [{ id: 'm' }, false],
  [undefined, false],
])('reservation sections for %j: %s', (entity, passes) => {
  expect(evaluateDisplayKeyGating(DISPLAY_KEY_GATING.categoryContent['DINING.MERCHANT_ENTITY'], entity)).toBe(passes);
});

describe('concierge payloads', () => {
  const payload = (name: string, more?: Partial<ConciergePayload>) => ({
    variant: 'MERCHANT',
    fields: [],
    prompts: [name],
    ...more,
  });
  // Two lists with different prompts, so a result shows which source it came from.
  const [ofButton, ofPage] = [[payload('button')], [payload('page')]];
  const button = (conciergePayload: ConciergePayload[]) =>
    part({ actionHeader: [{ key: 'conciergePickupButton', text: 'Ask', conciergePayload }] });

  // The third row has a core part with an empty action header. The map's button is then not
  // consulted, so neither its payloads nor its text "Ask" appear.
  test.each([
    ['the button’s', { core: button(ofButton), conciergePayload: ofPage }, { text: 'Ask', payloads: ofButton }],
    [
      'the page’s under an empty button',
      { core: button([]), conciergePayload: ofPage },
      { text: 'Ask', payloads: ofPage },
    ],
    [
      'not the map’s beside a core part',
      { core: part({}), map: button(ofButton), conciergePayload: ofPage },
      { text: 'Ask Concierge', payloads: ofPage },
    ],
    ['none', { core: button([]) }, null],
  ])('%s', (_, page, config) => {
    expect(conciergePayloadConfigFromShadowPickupButton({ templateType, ...page })).toEqual(config);
  });

  // `equals` compares without conversion, so the string "1" fails against the number 1. The
  // default then serves although its variant is "ITEM".
  test.each([
    [1, 'one'],
    ['1', 'fallback'],
  ])('a level of %j chooses %s', (level, name) => {
    const payloads = [
      payload('fallback', { variant: 'ITEM', default: true }),
      payload('one', { when: { field: 'level', equals: 1 } }),
    ];
    expect(matchConciergePayloadConfig(payloads, { level })?.prompts).toEqual([name]);
  });
});
