import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { SearchCount } from '@kit/screen/SearchCount';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { type ReactNode, type Ref, useRef } from 'react';
import type { TextInputInstance } from 'react-native';

const HEIGHT = ['92%'] as const;

interface SearchSheetProps {
  ref: Ref<SheetHandle>;
  title: string;
  placeholder: string;
  query: string;
  onQueryChange: (query: string) => void;
  /** How much the query has found. Undefined until the answer is there. */
  count?: number;
  onClose: () => void;
  onOpenChange?: (isOpen: boolean) => void;
  children: ReactNode;
}

/** A tall sheet with a search field over what it finds. The field has the focus and starts empty each time. */
export function SearchSheet({
  ref,
  title,
  placeholder,
  query,
  onQueryChange,
  count,
  onClose,
  onOpenChange,
  children,
}: SearchSheetProps) {
  const field = useRef<TextInputInstance>(null);
  return (
    <SheetPartial
      ref={ref}
      snapPoints={HEIGHT}
      accessibilityLabel={title}
      head={<SheetCloseToolBar title={title} onClose={onClose} />}
      onOpened={() => {
        field.current?.focus();
        onOpenChange?.(true);
      }}
      onClosed={() => {
        onQueryChange('');
        onOpenChange?.(false);
      }}
    >
      <Box gap="between-lg">
        <TextEntrySearch
          ref={field}
          label={title}
          variant="simple"
          placeholder={placeholder}
          leadingContentIcon="magnifying-glass-regular"
          value={query}
          onChangeText={onQueryChange}
        />
        <SearchCount search={query} count={count} />
        {children}
      </Box>
    </SheetPartial>
  );
}
