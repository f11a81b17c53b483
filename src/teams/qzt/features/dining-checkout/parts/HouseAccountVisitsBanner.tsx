import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SwipeAway } from './SwipeAway';

export interface HouseAccountVisit {
  id: string;
  placeName: string;
  /** What there is to do. */
  note: string;
}

interface Props {
  /** The latest first. */
  visits: HouseAccountVisit[];
  onOpen: (id: string) => void;
  onDismiss: () => void;
}

/** Tells of the member's open restaurant visits until it is swiped away or closed. */
export const HouseAccountVisitsBanner = ({ visits, onOpen, onDismiss }: Props) =>
  visits.length > 0 && (
    <SwipeAway onDismiss={onDismiss}>
      <RowGroup
        title="At your table"
        action={<ButtonIcon icon="x-regular" size="small" treatment="ghost" aria-label="Dismiss" onPress={onDismiss} />}
      >
        {visits.map(({ id, placeName, note }) => (
          <LinkRow key={id} icon="fork-knife-regular" title={placeName} note={note} onPress={() => onOpen(id)} />
        ))}
      </RowGroup>
    </SwipeAway>
  );
