import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import type { IconToken } from '@kit/icons/icon-token';
import { ItemRow } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { readFrom } from '@platform/focus';
import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { View } from 'react-native';

interface Props {
  icon: IconToken;
  title: string;
  /** Undefined while there is nothing to show yet. */
  summary?: string;
  placeholder: string;
  /** The summary is on its way, so there is nothing to add or edit yet. */
  isLoading?: boolean;
  isOpen: boolean;
  onToggle: () => void;
  onSave: () => void;
  /** The fields. */
  children: ReactNode;
}

/** A row of the member's details that opens into a form. */
export function ExpandableRow({
  icon,
  title,
  summary,
  placeholder,
  isLoading = false,
  isOpen,
  onToggle,
  onSave,
  children,
}: Props) {
  const openLabel = summary ? 'Edit' : 'Add';
  const label = isOpen ? 'Cancel' : openLabel;
  const row = useRef<ComponentRef<typeof View>>(null);
  const hasPressedSave = useRef(false);
  useEffect(() => {
    // "Save" is gone with the form, and a screen reader would have lost its place. What else closes the form keeps it.
    if (hasPressedSave.current && !isOpen && row.current) readFrom(row.current);
    hasPressedSave.current = false;
  });
  function save() {
    hasPressedSave.current = true;
    onSave();
  }
  return (
    <Box>
      <View ref={row} collapsable={false}>
        <ItemRow
          icon={icon}
          title={title}
          note={summary ?? placeholder}
          mask
          trailing={
            !isLoading && (
              <ButtonLink content={label} accessibilityLabel={`${label} ${title.toLowerCase()}`} onPress={onToggle} />
            )
          }
        />
      </View>
      {isOpen && (
        <Box gap="between-md" pb="padding-3xl">
          {children}
          <Button content="Save" behavior="fill" onPress={save} />
        </Box>
      )}
    </Box>
  );
}
