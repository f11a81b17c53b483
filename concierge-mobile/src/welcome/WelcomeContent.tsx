import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { DisconnectedNotice } from '../cards/states';
import { useWelcomeText } from '../hooks/use-welcome-text';
import type { ConnectionError } from '../types';

export function WelcomeContent({
  onOpenInterstitial,
  connectionError,
}: {
  onOpenInterstitial?: () => void;
  connectionError?: ConnectionError | null;
}) {
  const { title, subtitle } = useWelcomeText();
  return (
    <Box flex={1} alignItems="center" justifyContent="center" gap="between-sm" px="padding-5xl" overflow="hidden">
      <Icon token="sparkle-fill" size="content-xl" color="visual/accent/accent-primary" />
      <Heading.Xl style={styles.centered}>{title}</Heading.Xl>
      {subtitle && onOpenInterstitial ? (
        <ButtonLink
          content={subtitle}
          color="secondary"
          rightIcon="arrow-right-regular"
          onPress={onOpenInterstitial}
          style={styles.link}
        />
      ) : (
        <Secondary.Md style={styles.centered}>{subtitle}</Secondary.Md>
      )}
      {connectionError?.type === 'connection_lost' && <DisconnectedNotice />}
    </Box>
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' }, link: { alignSelf: 'center' } });
