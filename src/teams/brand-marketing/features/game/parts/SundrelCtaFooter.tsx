import { Button, type ButtonProps } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { ScreenFooter } from '@kit/surfaces/screens/ScreenFooter';
import { View } from 'react-native';
import { Entrance } from './Entrance';

export interface CtaConfig {
  label: string;
  onPress: () => void;
  isLoading?: boolean;
  offReason?: string | false;
  /** Why the last press failed. */
  error?: string;
  color?: ButtonProps['color'];
  /** Milliseconds. */
  fadeInDelay?: number;
}

export function SundrelCtaFooter({ config }: { config: CtaConfig }) {
  const { label, onPress, isLoading, offReason, error, color = 'context', fadeInDelay } = config;
  return (
    <Entrance delay={fadeInDelay}>
      <ScreenFooter hideBorder>
        <ErrorText isTriedAgain={isLoading}>{error}</ErrorText>
        <View style={{ height: 8 }} />
        <Button
          content={label}
          onPress={onPress}
          isLoading={isLoading}
          offReason={offReason}
          color={color}
          treatment="solid"
          size="large"
          behavior="fill"
        />
      </ScreenFooter>
    </Entrance>
  );
}
