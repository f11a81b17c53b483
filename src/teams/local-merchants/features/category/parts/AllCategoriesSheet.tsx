import type { NeighborhoodCategoryEntry } from '@core/features/categories/types';
import { LinkRow, Rows } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { useRef } from 'react';
import { CategoryHeader } from './CategoryHeader';

export const AllContent = ({ onClose }: { onClose: () => void }) => (
  <Box gap="between-2xs">
    <CategoryHeader title="All Categories" onClose={onClose} />
    <Secondary.Sm>Browse all neighborhood partners...</Secondary.Sm>
  </Box>
);

interface Props {
  entries: readonly NeighborhoodCategoryEntry[];
  onOpen: (entry: NeighborhoodCategoryEntry) => void;
  onClosed: () => void;
}

/** Open while it is mounted. The chosen category opens once the sheet has gone. */
export default function AllCategoriesSheet({ entries, onOpen, onClosed }: Props) {
  const sheet = useRef<SheetHandle>(null);
  const chosen = useRef<NeighborhoodCategoryEntry>(undefined);

  function choose(entry?: NeighborhoodCategoryEntry) {
    chosen.current = entry;
    sheet.current?.close();
  }

  return (
    <SheetPartial
      ref={sheet}
      index={0}
      accessibilityLabel="All Categories"
      onClosed={() => {
        onClosed();
        if (chosen.current) onOpen(chosen.current);
      }}
    >
      <Box gap="between-md" py="padding-3xl">
        <AllContent onClose={() => choose()} />
        <Rows>
          {entries.map((entry) => (
            <LinkRow key={entry.id} icon={entry.icon} title={entry.label} onPress={() => choose(entry)} />
          ))}
        </Rows>
      </Box>
    </SheetPartial>
  );
}
