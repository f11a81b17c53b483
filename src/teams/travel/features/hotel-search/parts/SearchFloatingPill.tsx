import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import type { HotelSearchView } from '../HotelSearchProvider';

const LOOKS = {
  list: { label: 'Map', icon: 'map-trifold-regular', next: 'map' },
  map: { label: 'List', icon: 'list-bullets-regular', next: 'list' },
} as const;

interface Props {
  view: HotelSearchView;
  onChangeView: (view: HotelSearchView) => void;
}

/** Floats over the results and switches between the list and the map. */
export function SearchFloatingPill({ view, onChangeView }: Props) {
  const styles = useThemedStyles(themedStyles);
  const { label, icon, next } = LOOKS[view];
  return (
    <PressTarget
      role="button"
      aria-label={`Show ${next}`}
      onPress={() => onChangeView(next)}
      style={styles.pill}
      pressedStyle={styles.pressed}
    >
      <Icon token={icon} size="content-xs-h" />
      <Label.Md>{label}</Label.Md>
    </PressTarget>
  );
}

const themedStyles = createThemedStyleSheet({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 8,
    minHeight: 44,
    paddingHorizontal: 20,
    borderRadius: 999,
    borderWidth: 0.5,
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    backgroundColor: 'theme:element/background/surface',
    boxShadow: '0px 4px 16px rgba(0, 0, 0, 0.2)',
  },
  pressed: { opacity: 0.8 },
});
