import { useAppDispatch } from '@core/features/store/hooks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { FONT } from '@kit/tokens/typography';
import { getAdjustedFontSize, getAdjustedLineHeight } from '@kit/typography/text-scale';
import { useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { useSelector } from 'react-redux';
import { addressEntered, selectBladeForm } from '../state';

/** Where the car to or from the heliport stops. */
export default function BladePickupAddressScreen({ route }: ScreenProps<'BladePickupAddress'>) {
  const dispatch = useAppDispatch();
  const goBack = useNavigationGoBack();
  const { color } = useZelkTheme().newTheme;
  const { address } = useSelector(selectBladeForm);
  const [text, setText] = useState(address);
  const entered = text.trim();

  function save() {
    dispatch(addressEntered({ flightId: route.params?.publishedFareId, address: entered }));
    goBack();
  }

  return (
    <Page
      title="Car address"
      testID="blade-pickup"
      footer={
        <Button
          content="Save address"
          size="large"
          behavior="fill"
          offReason={entered === '' && 'Enter an address'}
          onPress={save}
        />
      }
    >
      <TextInput
        aria-label="Address for your car"
        multiline
        autoFocus
        autoComplete="street-address"
        maxLength={300}
        placeholder="Street, apartment, city and ZIP code"
        placeholderTextColor={color[SECONDARY_COLOR]}
        value={text}
        onChangeText={setText}
        style={[
          styles.entry,
          {
            color: color['element/foreground/content/on-surface'],
            backgroundColor: color['element/background/container-high'],
          },
        ]}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  entry: {
    minHeight: 100,
    padding: 14,
    borderRadius: 8,
    fontFamily: FONT.regular,
    fontSize: getAdjustedFontSize(16),
    lineHeight: getAdjustedLineHeight(22),
    textAlignVertical: 'top',
  },
});
