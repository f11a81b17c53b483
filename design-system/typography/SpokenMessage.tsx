import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { liveRegion } from '../toasts/live-region';
import { Announcement } from './Announcement';
import { Body } from './families';

interface Props {
  /** Where another message has one of its own, it is said even if it reads the same. */
  id?: string;
  text?: string;
}

/**
 * Out of sight, for chats: has a screen reader say each message that comes after this is mounted, and none from before.
 * Mount it ahead of the first one, since browsers say only what is added to a region that is there already.
 */
export function SpokenMessage({ text, id = text }: Props) {
  const [firstId] = useState(id);
  const [hasChanged, setHasChanged] = useState(false);
  if (!hasChanged && id !== firstId) setHasChanged(true);
  return (
    <View {...liveRegion} style={styles.hidden}>
      {/* The first one isn't there at all: whoever reads through the page would find it twice. */}
      {hasChanged && (
        <Fragment key={id}>
          <Body.Md>{text}</Body.Md>
          <Announcement isNews>{text}</Announcement>
        </Fragment>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  hidden: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0 },
});
