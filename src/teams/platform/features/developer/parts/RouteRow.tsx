import { navigateUnchecked } from '@core/services/navigation/navigation-ref';
import { Button } from '@kit/controls/buttons/Button';
import { TextInput } from '@kit/controls/older/CoreTextInput';
import { ListItem } from '@kit/controls/rows/ListItem';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { useState } from 'react';
import { View } from 'react-native';
import { parseParams } from '../route-params';

interface Props {
  name: string;
  /** What was typed as its parameters; nothing as long as none were asked for. */
  params: string | undefined;
  isExpanded: boolean;
  isLast: boolean;
  onPress: () => void;
  onChangeParams: (text: string | undefined) => void;
}

const navigateToModal = (name: string, params?: object) =>
  navigateUnchecked(name, { presentation: 'modal', ...params });

/** A screen's name, and open beneath it the ways to go there. */
export function RouteRow({ name, params, isExpanded, isLast, onPress, onChangeParams }: Props) {
  const [error, setError] = useState<string>();
  const hasParams = params !== undefined;

  function go(navigate: typeof navigateUnchecked) {
    const parsed = parseParams(params ?? '');
    setError(parsed.error);
    if (!parsed.error) navigate(name, parsed.params);
  }

  return (
    <View>
      <ListItem
        size="small"
        chevron
        chevronDirection={isExpanded ? 'up' : 'down'}
        bottomBorder={!isExpanded && !isLast}
        onPress={onPress}
        viewStyle={{ marginHorizontal: 0 }}
      >
        <View>
          <Label.Md>{name}</Label.Md>
          {params?.trim() && <Secondary.Xs>Custom params</Secondary.Xs>}
        </View>
      </ListItem>
      {isExpanded && (
        <Box gap="between-md" pb="padding-4xl">
          {hasParams && (
            <>
              <Secondary.Sm>Leave params blank to navigate with undefined params, or enter a JSON object.</Secondary.Sm>
              <TextInput
                outlined
                multiline
                value={params}
                onChangeText={onChangeParams}
                placeholder='{"id":"123"}'
                accessibilityLabel={`Params of ${name}`}
                autoCapitalize="none"
                autoCorrect={false}
                type={error ? 'negative' : 'enabled'}
                hint={error}
              />
            </>
          )}
          <Box flexDirection="row" flexWrap="wrap" gap="between-sm">
            <Button content="Navigate" size="small" onPress={() => go(navigateUnchecked)} />
            <Button content="Navigate Modal" size="small" color="secondary" onPress={() => go(navigateToModal)} />
            <Button
              content={hasParams ? 'Clear Params' : 'Add Params'}
              size="small"
              color="secondary"
              treatment="ghost"
              onPress={() => {
                setError(undefined);
                onChangeParams(hasParams ? undefined : '');
              }}
            />
          </Box>
        </Box>
      )}
    </View>
  );
}
