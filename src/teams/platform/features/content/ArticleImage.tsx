import { CoreImage } from '@kit/images/CoreImage';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Paragraph } from '@kit/typography/CoreTypography';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface ArticleImageProps {
  source: { uri: string };
  caption?: string | null;
  /** Applied to the frame. */
  style?: StyleProp<ViewStyle>;
}

/** A picture of an article, as wide as its text and in its own proportions. */
export function ArticleImage({ source, caption, style }: ArticleImageProps) {
  const { backgroundTertiary } = useZelkTheme();
  const [aspectRatio, setAspectRatio] = useState(3 / 2);
  return (
    <View style={[styles.frame, style]}>
      <CoreImage
        source={source}
        style={[styles.picture, { aspectRatio, backgroundColor: backgroundTertiary }]}
        // A drawing may come without a size of its own.
        onLoad={({ source: { width, height } }) => width && height && setAspectRatio(width / height)}
      />
      {caption && (
        <Paragraph.XSmall tertiary style={styles.caption}>
          {caption}
        </Paragraph.XSmall>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { marginTop: 12, marginBottom: 16 },
  picture: { width: '100%', borderRadius: 12 },
  caption: { marginTop: 8 },
});
