import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { ChipSelect } from '@kit/controls/chips/ChipSelect';
import { ItemRow } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import type { TravelerProfile } from '@travel/travelers/types';
import type { ReactNode } from 'react';
import { useGetTravelerProfilesQuery } from '../requests';

interface Props {
  selectedId?: string;
  onSelect: (profile: TravelerProfile) => void;
  /** Empties the form for someone who isn't saved. */
  onSelectNone?: () => void;
  /** Beside the heading. */
  action?: ReactNode;
}

/** The travelers whom the member has saved, to fill a form with their details. */
export function SavedTravelers({ selectedId, onSelect, onSelectNone, action }: Props) {
  const { currentData: profiles, isError, refetch } = useGetTravelerProfilesQuery();
  if (!profiles && isError) {
    return (
      <ItemRow
        icon="users-regular"
        title="Saved travelers"
        note="We couldn’t load them."
        trailing={<RetryButton size="small" color="secondary" onRetry={refetch} />}
      />
    );
  }
  if (!profiles?.length) return null;
  return (
    <Box gap="between-sm">
      <SectionHeading title="Saved travelers" action={action} />
      <ChipGroup>
        {profiles.map((profile) => (
          <ChipSelect
            key={profile.id}
            content={[profile.firstName, profile.lastName].filter(Boolean).join(' ')}
            isSelected={profile.id === selectedId}
            onPress={() => onSelect(profile)}
          />
        ))}
        {onSelectNone && <ChipSelect content="Someone else" isSelected={false} onPress={onSelectNone} />}
      </ChipGroup>
    </Box>
  );
}
