import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  text: string;
  maxLines: number;
  size: 'Sm' | 'Md';
  color: ColorToken;
}

/** Offers "Read more" only when the text is cut off, which an unseen copy at full length tells. */
export function ExtendableText({ text, maxLines, size, color }: Props) {
  const Text = Body[size];
  const [isExtended, setExtended] = useState(false);
  const [shownHeight, setShownHeight] = useState(0);
  const [fullHeight, setFullHeight] = useState(0);
  const isCutOff = shownHeight > 0 && fullHeight > shownHeight + 1;
  return (
    <View style={styles.block}>
      <View onLayout={({ nativeEvent }) => setShownHeight(nativeEvent.layout.height)}>
        <Text color={color} numberOfLines={isExtended ? undefined : maxLines}>
          {text}
        </Text>
      </View>
      <View aria-hidden style={styles.clip}>
        <View style={styles.copy} onLayout={({ nativeEvent }) => setFullHeight(nativeEvent.layout.height)}>
          <Text>{text}</Text>
        </View>
      </View>
      {(isCutOff || isExtended) && (
        <View style={styles.link}>
          <ButtonLink
            content={isExtended ? 'Show less' : 'Read more'}
            aria-expanded={isExtended}
            onPress={() => setExtended(!isExtended)}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { alignSelf: 'stretch' },
  clip: { height: 0, overflow: 'hidden', opacity: 0 },
  copy: { position: 'absolute', left: 0, right: 0 },
  link: { alignSelf: 'flex-start', marginTop: 4 },
});
