import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Row } from '@kit/layout/Row';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';

interface Props {
  iconName: IconToken;
  description: string;
  callback?: () => void;
  callbackMsg?: string;
}

/** Takes the place of a list that has nothing to show. */
export const InfoState = ({ iconName, description, callback, callbackMsg }: Props) => (
  <Box alignItems="center" gap="between-md" py="padding-10xl">
    <Box bg="element/background/container" radius="radius-max" p="padding-3xl">
      <Icon token={iconName} size="content-sm" />
    </Box>
    <Secondary.Md style={{ textAlign: 'center' }}>{description}</Secondary.Md>
    {callback && callbackMsg && (
      <Row>
        <ButtonLink content={callbackMsg} onPress={callback} />
      </Row>
    )}
  </Box>
);
