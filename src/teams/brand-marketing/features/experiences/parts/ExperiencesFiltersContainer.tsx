import { useGetExperienceFiltersQuery } from '@core/features/experiences/requests';
import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { ChipMenuCore } from '@kit/controls/chips/ChipMenuCore';
import ZelkMenu from '@kit/controls/older/ZelkMenu';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getOfferedFilters } from '../rules';

const PLACEHOLDER = { width: 80, height: 34, count: 3, duration: 1500 };

/** The chosen value of each filter. */
export type ExperienceFilterValues = Readonly<Record<string, string | undefined>>;

interface Props {
  values: ExperienceFilterValues;
  onChange: (values: ExperienceFilterValues) => void;
}

const Placeholders = () => (
  <LoadingState label="Loading filters">
    <View style={styles.placeholders}>
      {Array.from({ length: PLACEHOLDER.count }, (_, index) => (
        <Skeleton
          key={index}
          width={PLACEHOLDER.width}
          height={PLACEHOLDER.height}
          borderRadius={PLACEHOLDER.height / 2}
          duration={PLACEHOLDER.duration}
          disableFade
        />
      ))}
    </View>
  </LoadingState>
);

/** One chip a filter, each with its values in a sheet. Without an answer from the service there is no bar. */
export function ExperiencesFiltersContainer({ values, onChange }: Props) {
  const { currentData, isLoading } = useGetExperienceFiltersQuery();
  const sheet = useRef<SheetHandle>(null);
  const [openKey, setOpenKey] = useState<string>();
  if (isLoading) return <Placeholders />;
  const filters = getOfferedFilters(currentData ?? []);
  if (filters.length === 0) return null;
  const open = filters.find(({ key }) => key === openKey);

  function choose(key: string, id?: string) {
    onChange({ ...values, [key]: id });
    sheet.current?.close();
  }

  return (
    <>
      <ChipGroup layout="row" contentContainerStyle={styles.bar}>
        {filters.map(({ key, displayName, options }) => {
          const chosen = options.find(({ id }) => id === values[key]);
          return (
            <ChipMenuCore
              key={key}
              content={chosen?.title ?? displayName}
              accessibilityLabel={chosen ? `${displayName}: ${chosen.title}` : displayName}
              isSelected={Boolean(chosen)}
              onPress={() => {
                setOpenKey(key);
                sheet.current?.open();
              }}
            />
          );
        })}
      </ChipGroup>
      <SheetPartial ref={sheet} accessibilityLabel={open?.displayName}>
        {open && (
          <Box gap="between-sm">
            <Heading.Md>{open.displayName}</Heading.Md>
            <View role="radiogroup" aria-label={open.displayName} style={styles.values}>
              <ZelkMenu
                actions={[{ id: '', title: 'Any' }, ...open.options]}
                selectedActionId={values[open.key] ?? ''}
                selectionIndicator="checkmark"
                setSelectedItem={({ id }) => choose(open.key, id || undefined)}
              />
            </View>
          </Box>
        )}
      </SheetPartial>
    </>
  );
}

const styles = StyleSheet.create({
  placeholders: { flexDirection: 'row', gap: 6 },
  bar: { paddingRight: 20 },
  /** The entries have side margins of their own. */
  values: { marginHorizontal: -16 },
});
