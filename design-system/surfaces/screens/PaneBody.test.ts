import { globalTheme } from '../../theme/theme-object';
import { LAYOUT } from '../../tokens/sizes';
import { getStyle } from './PaneBody';

const { body } = LAYOUT;

test.each([
  ['base', 'fill', body['inset-centered'], body['inset-centered'], 1],
  ['base', 'hug', body['inset-top'], body['inset-bottom'], undefined],
  ['elevated', 'fill', body['inset-small'], body['inset-small'], 1],
  ['base', 'other', body['inset-small'], body['inset-small'], undefined],
])('a pane that is %s and %s', (variant, behavior, paddingTop, paddingBottom, flex) => {
  expect(getStyle(behavior, variant, globalTheme.light)).toMatchObject({ paddingTop, paddingBottom, flex });
});
