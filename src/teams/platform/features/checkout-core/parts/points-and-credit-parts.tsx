import { useFeatureFlag } from '@core/features/flags/use-feature-flags';
import { formatNumber } from '@core/services/format/shared-formatters';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { TextEntryWholeNumber } from '@kit/controls/text-entries/TextEntryWholeNumber';
import { Row } from '@kit/layout/Row';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

export type SheetPage = 'list' | 'input';

export interface HeaderProps {
  page: SheetPage;
  setPage: (page: SheetPage) => void;
  closePointsAndCreditSheet: () => void;
  headerTitle: string;
}

export function Header({ page, setPage, closePointsAndCreditSheet, headerTitle }: HeaderProps) {
  const hasCarService = useFeatureFlag('appLyftConcierge');
  return (
    <Box gap="between-xs" pb="padding-xl">
      <Row justifyContent="space-between">
        <View style={styles.end}>
          {page === 'input' && (
            <ButtonIcon
              icon="caret-left-regular"
              treatment="ghost"
              color="harmony"
              accessibilityLabel="Back"
              onPress={() => setPage('list')}
            />
          )}
        </View>
        <Heading.Sm weight="standard" style={styles.title}>
          {headerTitle}
        </Heading.Sm>
        <View style={styles.end}>
          <ButtonIcon
            icon="x-regular"
            treatment="ghost"
            color="harmony"
            accessibilityLabel="Close"
            onPress={closePointsAndCreditSheet}
          />
        </View>
      </Row>
      {hasCarService && (
        <Secondary.Sm>
          {"Pay with points and apply credits to dining charges only. Zelk Car Service charges aren't eligible."}
        </Secondary.Sm>
      )}
    </Box>
  );
}

interface CustomInputProps {
  points: number;
  onChangeText: (text: string) => void;
  errorMessage?: string;
}

export const POINTS_FIELD = 'Points to use';

/** The points to apply, as the member types them. */
export const CustomInput = ({ points, onChangeText, errorMessage }: CustomInputProps) => (
  <TextEntryWholeNumber
    label={POINTS_FIELD}
    value={points > 0 ? formatNumber(points) : ''}
    onChangeText={onChangeText}
    hasError={errorMessage !== undefined}
    helperText={errorMessage}
  />
);

const styles = StyleSheet.create({
  end: { width: 44, alignItems: 'center' },
  title: { flexShrink: 1, textAlign: 'center' },
});
