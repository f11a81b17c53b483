import { TpaLogoImage } from '@app/teams/benefits-marketing/features/reimbursements/parts/TpaLogoImage';
import type { TpaRecord } from '@core/features/pharmacy/types';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { SearchCount } from '@kit/screen/SearchCount';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { useHasLargerText } from '@kit/typography/larger-text';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { MissingDetails } from '../parts/MissingDetails';
import { labelOfTpa, searchTpas } from '../rules';

const FIRST_PART = 6;
const FETCH_FAILED = 'Failed to fetch healthcare benefits providers';

const Loading = () => (
  <LoadingState>
    <Skeleton height={52} borderRadius={26} />
    {[0, 1, 2].map((row) => (
      <Box key={row} flexDirection="row" gap="between-md">
        <Skeleton style={{ flex: 1 }} height={132} borderRadius={16} />
        <Skeleton style={{ flex: 1 }} height={132} borderRadius={16} />
      </Box>
    ))}
  </LoadingState>
);

interface ChoiceProps {
  tpa: TpaRecord;
  isSelected: boolean;
  onSelect: (tpa: TpaRecord) => void;
}

function Choice({ tpa, isSelected, onSelect, isTile }: ChoiceProps & { isTile: boolean }) {
  const styles = useThemedStyles(sheet);
  const label = labelOfTpa(tpa);
  return (
    <PressTarget
      role="button"
      accessibilityLabel={label}
      aria-pressed={isSelected}
      onPress={() => onSelect(tpa)}
      style={[styles.choice, isTile ? styles.tile : styles.row, isSelected && styles.selected]}
      pressedStyle={{ opacity: 0.7 }}
    >
      <TpaLogoImage logoUrl={tpa.logo} size={50} style={{ borderRadius: 12 }} />
      <Strong.Xxs style={isTile ? styles.tileText : styles.rowText}>{label}</Strong.Xxs>
    </PressTarget>
  );
}

interface ResultsProps extends Omit<ChoiceProps, 'tpa' | 'isSelected'> {
  list: readonly TpaRecord[];
  selectedId?: string;
}

function SearchResults({ list, selectedId, onSelect }: ResultsProps) {
  const styles = useThemedStyles(sheet);
  if (list.length === 0) return <Secondary.Md style={styles.nothing}>No results found</Secondary.Md>;
  return (
    <Box gap="between-sm">
      {list.map((tpa) => (
        <Choice key={tpa.tpaId} tpa={tpa} isTile={false} isSelected={tpa.tpaId === selectedId} onSelect={onSelect} />
      ))}
    </Box>
  );
}

/** Two in a row; a single one keeps half of the width. Larger text has no room for a name in half a row. */
function Grid({ list, selectedId, onSelect }: ResultsProps) {
  if (useHasLargerText()) return <SearchResults list={list} selectedId={selectedId} onSelect={onSelect} />;
  const rows = list.flatMap((tpa, index) => (index % 2 === 0 ? [[tpa, list[index + 1]]] : []));
  return (
    <Box gap="between-md">
      {rows.map(([first, second]) => (
        <Box key={first?.tpaId} flexDirection="row" gap="between-md">
          {[first, second].map((tpa, index) =>
            tpa ? (
              <Choice key={tpa.tpaId} tpa={tpa} isTile isSelected={tpa.tpaId === selectedId} onSelect={onSelect} />
            ) : (
              <View key={index} aria-hidden style={{ flex: 1, pointerEvents: 'none' }} />
            ),
          )}
        </Box>
      ))}
    </Box>
  );
}

/** The first step of linking a health account: who administers it. */
export default function HealthcareProviderSearchScreen({ route }: ScreenProps<'HealthcareProviderSearch'>) {
  const { navigateTo } = useZelkNavigation();
  const { silverMigration, ...accounts } = useHsaFsaRTKQ();
  const { listTPAsData: list = [], listTPAsError: error, refetchListTPAs } = accounts;
  // Whoever only lacks a few details shouldn't begin to choose.
  const isLoading = accounts.isListTPAsLoading || accounts.isUserTPALoading;
  const [text, setText] = useState('');
  const [selectedId, setSelectedId] = useState<string>();
  const [isExpanded, setIsExpanded] = useState(false);
  // Stays once the account is complete: the page is leaving then, and would turn into the choice of an administrator.
  const [asked, setAsked] = useState(silverMigration);
  if (silverMigration && silverMigration !== asked) setAsked(silverMigration);

  useEffect(() => {
    if (error) showToast({ title: getErrorMessage(error, FETCH_FAILED), type: 'negative', animationType: 'TOP' });
  }, [error]);

  // The member has an administrator, who only lacks a few details.
  if (asked) {
    return (
      <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
        <MissingDetails fields={asked.missingFields} />
      </ThemeProvider>
    );
  }
  const query = text.trim();
  const shown = isExpanded ? list : list.slice(0, FIRST_PART);
  const found = searchTpas(list, query);
  // Nobody goes on with an administrator that they no longer see.
  const selected = (query === '' ? shown : found).find(({ tpaId }) => tpaId === selectedId);
  const choices = { selectedId, onSelect: ({ tpaId }: TpaRecord) => setSelectedId(tpaId) };

  return (
    <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
      <Page
        testID="health-provider-search"
        heading="Who runs your HSA or FSA?"
        description="Choose your benefits administrator. You’ll find its name on your health card or in your benefits portal."
        footer={
          <Button
            content="Continue"
            size="large"
            behavior="fill"
            isLoading={isLoading}
            offReason={!selected && (error ? 'Try again to see the list' : 'Choose your administrator')}
            onPress={() => selected && navigateTo('HealthcareProviderForm', { tpaId: selected.tpaId })}
          />
        }
      >
        {isLoading && <Loading />}
        {!isLoading && (
          <>
            <TextEntrySearch
              label="Search provider"
              placeholder="Search provider"
              variant="simple"
              value={text}
              onChangeText={setText}
              editable={!error}
              autoFocus={route.params?.focusSearchBar}
            />
            {/* “View more” makes way for the rest. */}
            <SearchCount search={`${query} ${isExpanded}`} count={found.length} />
            {error && <ErrorState title="We couldn’t load the list" onRetry={refetchListTPAs} error={error} />}
            {!error && query !== '' && <SearchResults {...choices} list={found} />}
            {!error && query === '' && (
              <>
                <Grid {...choices} list={shown} />
                {shown.length < list.length && (
                  <ButtonLink content="View more" onPress={() => setIsExpanded(true)} style={{ alignSelf: 'center' }} />
                )}
              </>
            )}
          </>
        )}
      </Page>
    </ThemeProvider>
  );
}

const sheet = createThemedStyleSheet({
  choice: {
    alignItems: 'center',
    gap: 12,
    borderRadius: 16,
    borderWidth: 1.5,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  selected: { borderColor: 'theme:action/foreground/contour/outline-primary' },
  tile: { flex: 1, minHeight: 132, padding: 12, justifyContent: 'center' },
  row: { flexDirection: 'row', minHeight: 72, paddingHorizontal: 12 },
  tileText: { textAlign: 'center' },
  rowText: { flex: 1 },
  nothing: { textAlign: 'center', paddingVertical: 24 },
});
