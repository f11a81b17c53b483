import { PLXDisclaimers } from '@app/shared/offers/PLXDisclaimers';
import { Progressive } from '@app/shared/offers/Progressive';
import { PlxFootnoteScreenProvider } from '@core/features/placements/footnotes';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { PlxPlacementRenderer } from '../PlxPlacementRenderer';

interface Props {
  title: string;
  screenId: string;
  onClosed: () => void;
}

/** A screen's placements under their category chips, with the disclaimers below. Open while it is mounted. */
export default function PlacementsSheet({ title, screenId, onClosed }: Props) {
  const query = usePLXScreenPlacements(screenId);
  return (
    <SheetPartial
      index={0}
      snapPoints={['85%']}
      accessibilityLabel={title}
      toolbar={{ mainContent: <Heading.Xs>{title}</Heading.Xs> }}
      onClosed={onClosed}
    >
      <PlxFootnoteScreenProvider categoryToken={screenId}>
        <Box gap="between-2xl">
          <QueryView
            query={{ ...query, currentData: query.data?.placements }}
            errorTitle="We couldn’t load these offers"
            empty={<EmptyState icon="tag-regular" title="No offers right now" text="Check back soon." />}
          >
            {(placements) => (
              <Progressive initialCount={2}>
                {placements.map((item) => (
                  <PlxPlacementRenderer key={item.id} item={item} source="plx" showFilterBar />
                ))}
              </Progressive>
            )}
          </QueryView>
          <PLXDisclaimers />
        </Box>
      </PlxFootnoteScreenProvider>
    </SheetPartial>
  );
}
