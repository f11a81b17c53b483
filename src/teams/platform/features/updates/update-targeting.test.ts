import type { UpdateMetadata, UpdateRule } from '@core/services/config/app-configuration';
import { appConfiguration } from '@core/services/config/app-configuration';
import { checkIfUpdateEligible, type MemberContext } from './update-targeting';

const nobody: MemberContext = { isZelkEmployee: false, audienceIds: [], inNetwork: false, connected: false };

const evaluate = (metadata: UpdateMetadata, screen = 'RentHome', member: Partial<MemberContext> = {}) => {
  const { isZelkEmployee, audienceIds, inNetwork, connected } = { ...nobody, ...member };
  const result = checkIfUpdateEligible(metadata, screen, isZelkEmployee, audienceIds, inNetwork, connected);
  return [result.isEligible && 'eligible', result.isMandatory && 'mandatory', ...result.matchedRuleIds]
    .filter(Boolean)
    .join(' ');
};

const rule = (id: string, more: Partial<UpdateRule>): UpdateRule => ({
  id,
  releaseNotes: '',
  updateLocations: [],
  targetAttributes: {},
  ...more,
});
const only = (more: Partial<UpdateRule>) => ({ forceMandatory: false, rules: [rule('a', more)] });
const onRentHome = (isMandatory: boolean) => ({ updateLocations: [{ screenName: 'RentHome', isMandatory }] });

test.each<[string, UpdateMetadata, Partial<MemberContext>, string]>([
  ['forced for all', { forceMandatory: true }, {}, 'eligible mandatory _forceMandatory'],
  ['no rules', { forceMandatory: false }, {}, ''],
  ['a rule without conditions', only({}), {}, 'eligible a'],
  ['this screen', only(onRentHome(true)), {}, 'eligible mandatory a'],
  ['another screen', only({ updateLocations: [{ screenName: 'TravelHome', isMandatory: true }] }), {}, ''],
  ['employees, by a member', only({ targetAttributes: { enableZelkEmployeeOnly: true } }), {}, ''],
  [
    'employees, by one',
    only({ targetAttributes: { enableZelkEmployeeOnly: true } }),
    { isZelkEmployee: true },
    'eligible a',
  ],
  ['an empty audience', only({ targetAttributes: { audienceIds: [] } }), { audienceIds: ['x'] }, ''],
  [
    'one audience of two',
    only({ targetAttributes: { audienceIds: ['x', 'y'] } }),
    { audienceIds: ['y'] },
    'eligible a',
  ],
  ['out of network, not connected', only({ targetAttributes: { inNetwork: false } }), {}, ''],
  ['out of network, connected', only({ targetAttributes: { inNetwork: false } }), { connected: true }, 'eligible a'],
  [
    'a skipped mandatory rule beside a matching one',
    {
      forceMandatory: false,
      rules: [
        rule('staff', { ...onRentHome(true), targetAttributes: { enableZelkEmployeeOnly: true } }),
        rule('b', {}),
      ],
    },
    {},
    'eligible b',
  ],
  [
    'two matching rules, one mandatory here',
    { forceMandatory: false, rules: [rule('a', onRentHome(false)), rule('b', onRentHome(true))] },
    {},
    'eligible mandatory a b',
  ],
])('targeting: %s', (_, metadata, member, expected) => expect(evaluate(metadata, 'RentHome', member)).toBe(expected));

test('the rule that ships with the app holds on the travel home only', () => {
  expect(evaluate(appConfiguration.metadata, 'TravelHome')).toBe('eligible mandatory travel-home-sample');
  expect(evaluate(appConfiguration.metadata)).toBe('');
});

test('an incomplete rule lets nobody through', () => {
  const rules = [{ id: 'broken' } as UpdateRule];
  expect(() => evaluate({ forceMandatory: false, rules })).toThrow('incomplete');
});
