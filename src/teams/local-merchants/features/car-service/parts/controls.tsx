import { ButtonIcon, type ButtonIconProps } from '@kit/controls/buttons/ButtonIcon';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { BrickLoading } from '@kit/icons/BrickLoading';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

export const EnrollmentStatus = {
  ENROLLED: 'ENROLLED',
  NOT_ENROLLED: 'NOT_ENROLLED',
  ENROLLMENT_FAILED: 'ENROLLMENT_FAILED',
} as const;
export const RewardsEligibilityEnum = { ELIGIBLE: 'ELIGIBLE', INELIGIBLE: 'INELIGIBLE', OPT_OUT: 'OPT_OUT' } as const;

/** An icon button whose loader takes its place without moving the row around it. */
export const ButtonIconWithLoader = ({ isLoading = false, ...button }: ButtonIconProps & { isLoading?: boolean }) => (
  <View style={styles.buttonIcon}>{isLoading ? <LoaderTripleDot size="small" /> : <ButtonIcon {...button} />}</View>
);

export const ErrorMessage = ({ message, center = false }: { message: string; center?: boolean }) => (
  <Body.Sm
    role="alert"
    color="validation/foreground/content/error"
    style={center ? { textAlign: 'center' } : undefined}
  >
    {message}
  </Body.Sm>
);

export function FullScreenLoadingZelkBricks() {
  const backgroundColor = useZelkTheme().newTheme.color['element/background/surface'];
  return (
    <View
      accessible
      role="progressbar"
      aria-label="Loading"
      style={[StyleSheet.absoluteFill, styles.centered, { backgroundColor }]}
    >
      <BrickLoading width={36} height={36} />
    </View>
  );
}

/** Mounts its content when it first shows, and keeps it, with its state, while it is hidden. */
export function KeepMounted({ visible, children }: { visible: boolean; children: ReactNode }) {
  const [wasVisible, setWasVisible] = useState(visible);
  if (visible && !wasVisible) setWasVisible(true);
  if (!wasVisible) return null;
  return <View style={!visible && styles.hidden}>{children}</View>;
}

const styles = StyleSheet.create({
  buttonIcon: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center' },
  centered: { alignItems: 'center', justifyContent: 'center' },
  hidden: { display: 'none' },
});
