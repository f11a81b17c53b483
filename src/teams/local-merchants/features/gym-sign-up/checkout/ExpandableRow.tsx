import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import type { IconToken } from '@kit/icons/icon-token';
import { ItemRow } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';

interface Props {
  icon: IconToken;
  title: string;
  /** Undefined while there is nothing to show yet. */
  summary?: string;
  placeholder: string;
  isOpen: boolean;
  onToggle: () => void;
  onSave: () => void;
  /** The fields. */
  children: ReactNode;
}

/** A row of the member's details that opens into a form. */
export function ExpandableRow({ icon, title, summary, placeholder, isOpen, onToggle, onSave, children }: Props) {
  const openLabel = summary ? 'Edit' : 'Add';
  const label = isOpen ? 'Cancel' : openLabel;
  return (
    <Box>
      <ItemRow
        icon={icon}
        title={title}
        note={summary ?? placeholder}
        mask
        trailing={
          <ButtonLink content={label} accessibilityLabel={`${label} ${title.toLowerCase()}`} onPress={onToggle} />
        }
      />
      {isOpen && (
        <Box gap="between-md" pb="padding-3xl">
          {children}
          <Button content="Save" behavior="fill" onPress={onSave} />
        </Box>
      )}
    </Box>
  );
}
