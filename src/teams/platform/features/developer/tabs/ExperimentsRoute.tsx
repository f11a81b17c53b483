import {
  clearFlagOverrides,
  featureFlagSelector,
  removeFlagOverride,
  setFlagOverride,
} from '@core/features/flags/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { Button } from '@kit/controls/buttons/Button';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Toggle } from '@kit/controls/selection/Toggle';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { PageList } from '@kit/screen/PageList';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Label } from '@kit/typography/families';
import { useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { type ListedFlag, listFlags, namedFlag } from '../flag-list';

function FlagRow({ flag: { key, isOn, hasOverride } }: { flag: ListedFlag }) {
  const dispatch = useAppDispatch();
  return (
    <InteractiveRow
      middle={
        <View>
          <Label.Md>{key}</Label.Md>
          {hasOverride && (
            <Body.Xs color="validation/foreground/content/warning">Set by you, not by the service</Body.Xs>
          )}
        </View>
      }
      trailing={
        <Box flexDirection="row" alignItems="center" gap="between-md">
          {hasOverride && (
            <Button
              content="Undo"
              color="secondary"
              size="XS"
              accessibilityLabel={`Undo ${key}`}
              onPress={() => dispatch(removeFlagOverride(key))}
            />
          )}
          <Toggle
            isSelected={isOn}
            accessibilityLabel={key}
            onPress={() => dispatch(setFlagOverride({ name: key, enabled: !isOn }))}
          />
        </Box>
      }
    />
  );
}

function NoFlag({ search }: { search: string }) {
  const dispatch = useAppDispatch();
  const name = namedFlag(search);
  return (
    <Box alignItems="flex-start" gap="between-md" py="padding-5xl">
      <Strong.Xs>{name ? `No flag is called “${name}”` : 'No flags yet'}</Strong.Xs>
      <Secondary.Sm>
        The service only sends flags that are on. Type another flag’s name to turn it on here.
      </Secondary.Sm>
      {name !== '' && (
        <Button
          content={`Switch on ${name}`}
          color="secondary"
          onPress={() => dispatch(setFlagOverride({ name, enabled: true }))}
        />
      )}
    </Box>
  );
}

/** Every flag, with a switch that stands above the service until the app starts again. */
export function ExperimentsRoute() {
  const dispatch = useAppDispatch();
  const flags = useSelector(featureFlagSelector);
  const [search, setSearch] = useState('');
  const hasOverrides = Object.keys(flags.overrides).length > 0;

  return (
    <PageList
      data={listFlags(flags, search)}
      keyExtractor={({ key }) => key}
      renderItem={({ item }) => <FlagRow flag={item} />}
      ListHeaderComponent={
        <Box gap="between-md" py="padding-xl">
          <TextEntrySearch
            accessibilityLabel="Search flags"
            placeholder="Search"
            value={search}
            onChangeText={setSearch}
          />
          {hasOverrides && (
            <Button
              content="Undo all my changes"
              color="secondary"
              size="small"
              onPress={() => dispatch(clearFlagOverrides())}
            />
          )}
        </Box>
      }
      ListEmptyComponent={<NoFlag search={search} />}
    />
  );
}
