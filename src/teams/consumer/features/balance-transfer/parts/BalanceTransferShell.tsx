import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { PageStart } from '@kit/screen/PageStart';
import { SheetCover } from '@kit/sheets/SheetCover';
import { Box } from '@kit/styles/Box';
import { useKeyboardHeight } from '@platform/keyboard';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useBalanceTransfer } from '../BalanceTransferProvider';

function MiniStepper({ hidden }: { hidden?: boolean }) {
  const { stepIndex, totalSteps } = useBalanceTransfer();
  if (hidden || totalSteps === 0 || stepIndex < 0) return null;
  return (
    <Box accessible role="img" aria-label={`Step ${stepIndex + 1} of ${totalSteps}`} style={styles.stepper}>
      {Array.from({ length: totalSteps }, (_, step) => (
        <Box
          key={step}
          radius="radius-max"
          bg={
            step === stepIndex
              ? 'element/foreground/content/on-surface'
              : 'visual/background/scrim/scrim-contrast-alpha/scrim-contrast-50'
          }
          style={{ height: 6, width: step === stepIndex ? 24 : 12 }}
        />
      ))}
    </Box>
  );
}

interface Props {
  onExit: () => void;
  showStepper: boolean;
  actionRails?: ReactNode;
  actionRight?: ReactNode;
  hideBack?: boolean;
  hideToolbar?: boolean;
  children: ReactNode;
}

export function BalanceTransferShell({
  onExit,
  showStepper,
  actionRails,
  actionRight,
  hideBack,
  hideToolbar,
  children,
}: Props) {
  const paddingBottom = useKeyboardHeight();
  const toolbar = {
    alignment: 'centered' as const,
    hasBackground: false,
    hasBorder: false,
    actionLeft: !hideBack && (
      <ButtonIcon
        icon="caret-left-bold"
        color="harmony"
        treatment="ghost"
        size="small"
        accessibilityLabel="Go back"
        onPress={onExit}
      />
    ),
    mainContent: <MiniStepper hidden={!showStepper} />,
    actionRight,
  };
  return (
    <Box flex={1} bg="element/background/section" style={{ paddingBottom }} testID="balance-transfer">
      <SheetCover
        toolbar={hideToolbar ? undefined : toolbar}
        actionRails={actionRails}
        contentContainerStyle={styles.content}
      >
        <PageStart>{children}</PageStart>
      </SheetCover>
    </Box>
  );
}

const styles = StyleSheet.create({
  stepper: { flexDirection: 'row', justifyContent: 'center', gap: 4 },
  content: { gap: 20, paddingTop: 8 },
});
