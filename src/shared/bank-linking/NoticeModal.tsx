import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

interface NoticeModalProps {
  isVisible: boolean;
  onClose: () => void;
  title: string;
  description: string;
}

/** Says that something has gone well, and waits to be dismissed. */
export const NoticeModal = ({ isVisible, onClose, title, description }: NoticeModalProps) => (
  <SheetDialog show={isVisible} close={onClose} accessibilityLabel={title} testID="notice">
    <Box alignItems="center" gap="between-sm" pt="padding-5xl">
      <Icon token="check-circle-fill" size="icon-lg" color="validation/foreground/content/success" />
      <Heading.Md style={styles.centred}>{title}</Heading.Md>
      <Secondary.Md style={styles.centred}>{description}</Secondary.Md>
      <Button content="Done" behavior="fill" size="large" onPress={onClose} style={styles.button} />
    </Box>
  </SheetDialog>
);

interface DepositVerificationSuccessModalProps {
  visible: boolean;
  onClose: () => void;
}

export const DepositVerificationSuccessModal = ({ visible, onClose }: DepositVerificationSuccessModalProps) => (
  <NoticeModal
    isVisible={visible}
    onClose={onClose}
    title="Bank account verified"
    description="You can now start using this bank account for payments"
  />
);

const styles = StyleSheet.create({ centred: { textAlign: 'center' }, button: { marginTop: 12 } });
