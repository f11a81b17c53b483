import { readPointsChange } from '@app/shared/loyalty/points-field';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { getAmountError, usePointsRedemption } from '@core/features/points-to-cash/use-points-redemption';
import { useKeptChoice } from '@core/features/store/form-drafts';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StackActions } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { TypedAmount } from '../parts/TypedAmount';
import { MIN_POINTS, RENT_CREDIT_CHOICE } from '../rules';

export default function RentCreditEditScreen({ route }: ScreenProps<'RentCreditEdit'>) {
  const { navigation } = useZelkNavigation();
  const availablePoints = useAvailablePoints();
  const { choice: points, adjust: setPoints, choose } = useKeptChoice(RENT_CREDIT_CHOICE, route.params?.points ?? 0);
  const { dollars } = usePointsRedemption(points, ConvertPointsUseCase.RENT_CREDIT);
  // The next screen checks the amount against a balance that isn't known yet.
  const error = getAmountError(points, MIN_POINTS, availablePoints ?? Number.POSITIVE_INFINITY);
  const save = () => {
    if (error) return;
    choose(points);
    navigation.dispatch(StackActions.popTo('RentCredit', { points }));
  };
  return (
    <Page
      title="Enter points"
      footer={<Button content="Continue" size="large" behavior="fill" offReason={error} onPress={save} />}
    >
      <Box flex={1} alignItems="center" justifyContent="center" gap="between-sm">
        <View style={styles.entry}>
          <TypedAmount
            aria-label="Points"
            autoFocus
            maxLength={7}
            text={formatPoints(points)}
            value={points ? String(points) : ''}
            onChangeText={(typed) => setPoints(readPointsChange(typed, String(points)).points)}
            onSubmitEditing={save}
          />
        </View>
        <Secondary.Md aria-live="polite">
          {dollars ? `points for ${toCurrencyString(dollars)} of credit` : 'points'}
        </Secondary.Md>
        {availablePoints !== undefined && (
          <Box>
            <Button
              content={`Use all ${formatPoints(availablePoints)}`}
              size="small"
              treatment="outline"
              onPress={() => setPoints(availablePoints)}
            />
          </Box>
        )}
      </Box>
    </Page>
  );
}

const styles = StyleSheet.create({
  entry: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', alignSelf: 'stretch', height: 72 },
});
