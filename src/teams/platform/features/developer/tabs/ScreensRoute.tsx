import { registeredRoutes } from '@core/services/navigation/registered-routes';
import { allScreenNames } from '@core/services/navigation/route-names';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { PageList } from '@kit/screen/PageList';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { RouteRow } from '../parts/RouteRow';

const names = [...new Set([...allScreenNames, ...registeredRoutes.keys()])].sort((one, other) =>
  one.localeCompare(other),
);

/** The way to any screen, with parameters if need be. */
export function ScreensRoute() {
  const [search, setSearch] = useState('');
  const [expanded, setExpanded] = useState<string>();
  const [params, setParams] = useState<Readonly<Record<string, string | undefined>>>({});
  const found = names.filter((name) => name.toLowerCase().includes(search.trim().toLowerCase()));

  return (
    <PageList
      data={found}
      extraData={{ expanded, params }}
      keyExtractor={(name) => name}
      ItemSeparatorComponent={null}
      renderItem={({ item: name, index }) => (
        <RouteRow
          key={name}
          name={name}
          params={params[name]}
          isExpanded={name === expanded}
          isLast={index === found.length - 1}
          onPress={() => setExpanded(name === expanded ? undefined : name)}
          onChangeParams={(text) => setParams({ ...params, [name]: text })}
        />
      )}
      ListHeaderComponent={
        <Box py="padding-xl">
          <TextEntrySearch
            accessibilityLabel="Search screens"
            placeholder="Search"
            value={search}
            onChangeText={setSearch}
          />
        </Box>
      }
      ListEmptyComponent={<Secondary.Md>{`No screen is called “${search.trim()}”.`}</Secondary.Md>}
    />
  );
}
