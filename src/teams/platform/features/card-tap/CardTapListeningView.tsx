import { Button } from '@kit/controls/buttons/Button';
import { BrickLoading } from '@kit/icons/BrickLoading';
import { Icon } from '@kit/icons/Icon';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { SafeArea } from '@kit/surfaces/insets/SafeArea';
import { Heading } from '@kit/typography/families';
import { ScrollView, StyleSheet } from 'react-native';
import { CardTapPlacementBackground } from './CardTapPlacementBackground';

interface Props {
  onCancel: () => void;
  verifying?: boolean;
}

/** Shows the member what to do with the card, and that something happens with it. */
export function CardTapListeningView({ onCancel, verifying = false }: Props) {
  return (
    <Box flex={1} bg="element/background/section">
      <SafeArea>
        <Box flex={1} p="padding-4xl" gap="between-2xl">
          <ScrollView
            keyboardShouldPersistTaps="handled"
            alwaysBounceVertical={false}
            contentContainerStyle={styles.fill}
          >
            <Box alignItems="center" justifyContent="center" gap="between-3xl" style={styles.fill}>
              <CardTapPlacementBackground>
                {verifying ? (
                  <BrickLoading width={56} height={56} />
                ) : (
                  <Icon token="contactless-payment-regular" size="content-4xl" />
                )}
              </CardTapPlacementBackground>
              <Box gap="between-xs">
                <Heading.Lg style={styles.centred}>
                  {verifying ? 'Checking your card' : 'Tap your Zelk card'}
                </Heading.Lg>
                <Secondary.Md style={styles.centred}>
                  {verifying
                    ? 'This will only take a moment.'
                    : 'Hold it flat against the back of your phone, near the top.'}
                </Secondary.Md>
              </Box>
            </Box>
          </ScrollView>
          <Button content="Cancel" color="secondary" size="large" behavior="fill" onPress={onCancel} />
        </Box>
      </SafeArea>
    </Box>
  );
}

const styles = StyleSheet.create({ fill: { flexGrow: 1 }, centred: { textAlign: 'center' } });
