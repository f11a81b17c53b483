/*
 * Lays out a labelled value with an optional edit link at its end, whose accessibility label names
 * the field, so that several such links on one screen can be told apart.
 */
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { SplitRow } from '@kit/layout/SplitRow';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';

export function InfoRow({ label, value, onEdit }: { label: string; value: string; onEdit?: () => void }) {
  // Stays undefined without a handler, which leaves the end of the row empty.
  const edit = onEdit && (
    <ButtonLink
      content="Edit"
      color="secondary"
      accessibilityLabel={`Edit ${label}`}
      accessibilityHint={`Edit ${label}`}
      onPress={onEdit}
    />
  );
  return (
    <Box py="padding-xl">
      <SplitRow isOneStop={!edit} end={edit}>
        <Secondary.Xs>{label}</Secondary.Xs>
        <Body.Md mask>{value}</Body.Md>
      </SplitRow>
    </Box>
  );
}
