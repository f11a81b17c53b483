import { RowHeadingContext } from '@app/shared/offers/Arrows';
import type { Point } from '@core/features/location/distance';
import { usePlacementTextInterpolation } from '@core/features/placements/text-interpolation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import { Secondary } from '@kit/screen/text';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  heading?: string;
  description?: string;
  iconName?: string;
  onSeeAll?: () => void;
  /** A layout's arrows or countdown. */
  children?: ReactNode;
}

function Header({ heading, description, iconName, onSeeAll, children }: Props) {
  if (!heading && !children) return null;
  return (
    <View>
      <View style={styles.line}>
        {iconName && <Icon token={iconName} />}
        <View style={styles.title}>{heading && <Heading.Sm>{heading}</Heading.Sm>}</View>
        {onSeeAll && (
          <ButtonLink content="See all" accessibilityLabel={heading && `See all: ${heading}`} onPress={onSeeAll} />
        )}
        <RowHeadingContext value={heading}>{children}</RowHeadingContext>
      </View>
      {description && <Secondary.Sm>{description}</Secondary.Sm>}
    </View>
  );
}

interface PlacementHeaderProps extends Props {
  /** What the offers were ranked for, unless that is where the member is. */
  place?: Point;
}

/** Fills the member's name, neighborhood and points into the service's texts. */
function PersonalHeader({ heading, description, place, ...header }: PlacementHeaderProps) {
  const interpolate = usePlacementTextInterpolation(place);
  return <Header {...header} heading={interpolate(heading)} description={interpolate(description)} />;
}

export function PlacementHeader({ place, ...props }: PlacementHeaderProps) {
  const hasPlaceholder = [props.heading, props.description].some((text) => text?.includes('{'));
  return hasPlaceholder ? <PersonalHeader {...props} place={place} /> : <Header {...props} />;
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, minHeight: 28 },
  title: { flexGrow: 1, flexShrink: 1 },
});
