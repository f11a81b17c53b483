/*
 * Turns a configured headline, icon and body into one row, or into nothing if there is no
 * headline. The row gets a press handler only when the config has `routing` and the page passes
 * `scrollToSection`.
 */
import type { CategorySectionProps } from '@core/features/categories/section-props';
import { usePlacementTextInterpolation } from '@core/features/placements/text-interpolation';
import { ItemRow, RowGroup } from '@kit/screen/rows';

/** A tile that leads to another section of its page. */
export default function TilePlacementSection({ config, scrollToSection, locationCoordinates }: CategorySectionProps) {
  const { content, routing } = config;
  const interpolate = usePlacementTextInterpolation(locationCoordinates);
  // Has to stay below the hook, which must run on every render.
  if (!content?.headline) return null;
  return (
    <RowGroup>
      <ItemRow
        icon={content.icon}
        title={content.headline}
        note={interpolate(content.body)}
        onPress={routing && scrollToSection && (() => scrollToSection(routing.anchor))}
      />
    </RowGroup>
  );
}
