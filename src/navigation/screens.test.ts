import { allScreenNames } from '@core/services/navigation/route-names';
import { HOME_TABS } from './root-router';
import { screens, screensToCome } from './screens';

test('every name leads to exactly one screen', () => {
  const names = screens.map(({ name }) => name);
  const expected = [...allScreenNames].filter((name) => !(HOME_TABS as readonly string[]).includes(name));
  expect(names.toSorted()).toEqual(expected.toSorted());
  for (const { component, getComponent } of screens) expect(component ?? getComponent).toBeDefined();
});

/** The list stands in the snapshot. Whoever registers a screen takes it off there: `jest src/navigation -u`. */
test('screens that are still to come', () => {
  expect(screensToCome.toSorted().join('\n')).toMatchSnapshot();
});
