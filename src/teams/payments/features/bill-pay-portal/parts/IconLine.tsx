import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { BenefitText } from '../../payment-block/block-states';

export const IconLine = ({ icon, text }: { icon: IconToken; text: string }) => (
  <Box flexDirection="row">
    <Icon token={icon} size="content-xs-h" color={SECONDARY_COLOR} />
    <BenefitText>{text}</BenefitText>
  </Box>
);
