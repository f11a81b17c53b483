import { PLXDisclaimers } from '@app/shared/offers/PLXDisclaimers';
import { Progressive } from '@app/shared/offers/Progressive';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { useAllPLXScreenIds, usePLXScreenIdsByCategory } from '@core/features/placements/category-display/lookups';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { Button } from '@kit/controls/buttons/Button';
import ZelkMenu from '@kit/controls/older/ZelkMenu';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Page } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { PlxPlacementRenderer } from '../PlxPlacementRenderer';

const TABS = Object.entries(TabIds).map(([title, id]) => ({ id: id as string, title }));

/** The tabs, then the screens of the category pages. */
function useMenuItems() {
  const categories = Object.entries(usePLXScreenIdsByCategory());
  const pages = useAllPLXScreenIds().map((id) => ({
    id,
    title: categories.find(([, screenId]) => screenId === id)?.[0] ?? id,
  }));
  return [...TABS, ...pages];
}

function Results({ screenId }: { screenId: string }) {
  const { data, isLoading, isError } = usePLXScreenPlacements(screenId);
  if (isLoading) return <Secondary.Md>Loading placements...</Secondary.Md>;
  if (isError) return <Secondary.Md>Error loading placements</Secondary.Md>;
  if (!data?.placements.length) return <Secondary.Md>No placements found</Secondary.Md>;
  return (
    <>
      <Secondary.Md>{`Found ${data.placements.length} placement(s)`}</Secondary.Md>
      <Progressive initialCount={3}>
        {data.placements.map((item, index) => (
          <PlxPlacementRenderer
            key={`placement-${item.id ?? index}`}
            item={item}
            source="plx"
            enableLogging
            showFilterBar
          />
        ))}
      </Progressive>
      <PLXDisclaimers />
    </>
  );
}

/** For developers: draws the placements of any screen id. */
export function PlacementTestScreen() {
  const [text, setText] = useState('');
  const [screenId, setScreenId] = useState('');
  const [isMenuOpen, setMenuOpen] = useState(false);
  const menuItems = useMenuItems();
  const chosen = menuItems.find(({ id }) => id === text);

  function choose(id: string) {
    setText(id);
    setScreenId(id);
    setMenuOpen(false);
  }

  return (
    <Page title="Placements">
      <Box gap="between-md">
        <TextEntry label="Screen ID" value={text} onChangeText={setText} autoCapitalize="none" />
        <Button
          content={chosen?.title ?? 'Choose a screen'}
          treatment="outline"
          behavior="fill"
          rightIcon={isMenuOpen ? 'caret-up-regular' : 'caret-down-regular'}
          aria-expanded={isMenuOpen}
          onPress={() => setMenuOpen(!isMenuOpen)}
        />
        {isMenuOpen && (
          <Box>
            <ZelkMenu actions={menuItems} onPressKey="id" onPressAction={choose} />
          </Box>
        )}
        <Button
          content="Load placements"
          behavior="fill"
          isDisabled={!text.trim()}
          onPress={() => choose(text.trim())}
        />
      </Box>
      {screenId !== '' && <Results key={screenId} screenId={screenId} />}
    </Page>
  );
}
