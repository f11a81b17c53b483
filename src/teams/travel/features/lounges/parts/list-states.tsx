import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { LoadingState } from '@kit/screen/loading';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { travelErrorMessages } from '@travel/texts/errors';
import { travelStrings } from '@travel/texts/travel';
import { StyleSheet } from 'react-native';
import { LOCATION_CARD_HEIGHT } from './layout';

export const LoungesLoading = () => (
  <LoadingState label="Loading lounges">
    <Skeleton height={28} />
    <Skeleton height={LOCATION_CARD_HEIGHT} borderRadius={16} />
    <Skeleton height={LOCATION_CARD_HEIGHT} borderRadius={16} />
    <Skeleton height={LOCATION_CARD_HEIGHT} borderRadius={16} />
  </LoadingState>
);

export const LoungesError = ({ onRetry }: { onRetry: () => void }) => (
  <Box role="alert" style={styles.error}>
    <Icon token="warning-fill" size="content-lg" color="validation/foreground/content/error" />
    <Body.Lg style={styles.text}>{travelErrorMessages.LOUNGES_FETCH_ERROR}</Body.Lg>
    <Box>
      <Button content={travelStrings.RETRY} color="secondary" onPress={onRetry} />
    </Box>
  </Box>
);

const styles = StyleSheet.create({
  error: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, paddingVertical: 48 },
  text: { textAlign: 'center' },
});
