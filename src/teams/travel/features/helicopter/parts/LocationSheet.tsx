import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { type QueryResult, QueryView } from '@kit/screen/QueryView';
import { ItemRow, Rows } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { BladeLocation } from '@travel/blade/types';
import { formatBladeLabel, getBladeLocationIcon } from '@travel/search/locations';
import type { RefObject } from 'react';

interface Props<Location> {
  ref: RefObject<SheetHandle | null>;
  title: string;
  query: QueryResult<Location[]>;
  onSelect: (location: Location) => void;
}

export function LocationSheet<Location extends BladeLocation>({ ref, title, query, onSelect }: Props<Location>) {
  const close = () => ref.current?.close();
  return (
    <SheetPartial ref={ref} accessibilityLabel={title} head={<SheetCloseToolBar title={title} onClose={close} />}>
      <QueryView query={query} errorTitle="We couldn’t load the heliports">
        {(locations) => (
          <Rows>
            {locations.map((location) => {
              const { label = '', description } = formatBladeLabel(location) ?? {};
              return (
                <ItemRow
                  key={`${location.locationType} ${label}`}
                  icon={getBladeLocationIcon(location)}
                  title={label}
                  note={[description, location.comingSoon && 'Coming soon'].filter(Boolean).join(' • ')}
                  isDisabled={location.comingSoon === true}
                  onPress={() => {
                    onSelect(location);
                    close();
                  }}
                />
              );
            })}
          </Rows>
        )}
      </QueryView>
    </SheetPartial>
  );
}
