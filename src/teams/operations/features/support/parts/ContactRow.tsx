import type { OnlineStatus } from '@core/features/support/types';
import { ListItem } from '@kit/controls/rows/ListItem';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Paragraph } from '@kit/typography/CoreTypography';
import { StyleSheet, View } from 'react-native';

interface Props {
  text: string;
  onItemPress: () => void;
  onlineStatus: OnlineStatus;
}

/** One way to reach somebody, and whether somebody is there. */
export function ContactRow({ text, onItemPress, onlineStatus }: Props) {
  const { contentPositive, contentSecondary } = useZelkTheme();
  return (
    <ListItem size="small" bottomBorder chevron onPress={onItemPress}>
      <View style={styles.texts}>
        <Paragraph.Medium>{text}</Paragraph.Medium>
        {onlineStatus !== 'None' && (
          <Paragraph.Small style={{ color: onlineStatus === 'Online' ? contentPositive : contentSecondary }}>
            {onlineStatus}
          </Paragraph.Small>
        )}
      </View>
    </ListItem>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1, gap: 4 } });
