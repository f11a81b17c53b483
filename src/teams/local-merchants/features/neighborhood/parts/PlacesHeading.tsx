import { useMapLocation } from '@app/shared/tabs/map-location';
import { useUserNeighborhood } from '@core/features/location/use-user-neighborhood';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';

interface Props {
  /** The name of the selected category. */
  category?: string;
  /** Undefined until the first search has answered. */
  count?: number;
  /** The map shows another area than the member's neighborhood. */
  isAway: boolean;
  onExplore?: () => void;
}

export function PlacesHeading({ category, count, isAway, onExplore }: Props) {
  const { neighborhood } = useUserNeighborhood();
  const { mapLocation } = useMapLocation();
  const area = (mapLocation || isAway ? undefined : neighborhood) ?? 'this area';
  const tally = count !== undefined && `${count} ${count === 1 ? 'place' : 'places'}`;
  return (
    <>
      <SectionHeading
        title={category ? `${category} nearby` : `Around ${area}`}
        action={
          onExplore ? (
            <ButtonLink content={`Explore ${category?.toLowerCase()}`} onPress={onExplore} />
          ) : (
            <Secondary.Xs role="status">{tally}</Secondary.Xs>
          )
        }
      />
      <SearchCount search={`${category}`} count={onExplore && count} />
    </>
  );
}
