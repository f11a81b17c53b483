import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';

export const InfoRow = ({ label, value, onEdit }: { label: string; value: string; onEdit?: () => void }) => (
  <Box flexDirection="row" alignItems="center" gap="between-md" py="padding-xl">
    <Box flex={1}>
      <Secondary.Xs>{label}</Secondary.Xs>
      <Body.Md mask numberOfLines={1}>
        {value}
      </Body.Md>
    </Box>
    {onEdit && (
      <Box>
        <ButtonLink
          content="Edit"
          color="secondary"
          accessibilityLabel={`Edit ${label}`}
          accessibilityHint={`Edit ${label}`}
          onPress={onEdit}
        />
      </Box>
    )}
  </Box>
);
