/*
 * Shows an inline sheet that is part of its screen and cannot be dismissed, with a marker that
 * follows it. The sheet reports back in two ways: its moving position goes into a shared value
 * that shifts the marker without rendering React, and its resting index goes into state for the
 * marker's text.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { InteractiveRow } from '../../controls/rows/InteractiveRow';
import { Thumbnail } from '../../controls/thumbnails/Thumbnail';
import { ZelkSheetFlatList } from '../../sheets/ZelkSheetFlatList';
import { Heading, Label } from '../../typography/families';

const places = Array.from({ length: 30 }, (_, index) => `Osteria Lina ${index + 1}`);
const nothing = () => {};

/** A list over a map: the marker keeps to the middle of what the sheet leaves free. */
export default function InlineSheet() {
  const top = useSharedValue(0);
  // Starts at 1 to agree with the sheet's `index`, the '50%' snap point; otherwise the text would
  // be wrong until the first change.
  const [rest, setRest] = useState(1);
  // With the sheet's top at 400 the shift is 200, and the marker's own `top` of -10 makes it begin
  // at 190.
  const middle = useAnimatedStyle(() => ({ transform: [{ translateY: top.get() / 2 }] }));
  return (
    <View style={{ flex: 1, backgroundColor: '#C9D6C0' }}>
      <Animated.View style={[{ position: 'absolute', top: -10, alignSelf: 'center' }, middle]}>
        <Label.Md color="visual/foreground/content/on-scrim-white">{`Resting at ${rest}`}</Label.Md>
      </Animated.View>
      <ZelkSheetFlatList
        inline
        index={1}
        dismissible={false}
        snapPoints={[120, '50%', '99%']}
        springResponseTime={0.35}
        animatedPosition={top}
        onChange={setRest}
        data={places}
        keyExtractor={(name) => name}
        ListHeaderComponent={<Heading.Lg style={{ paddingBottom: 8 }}>{'Around your home'}</Heading.Lg>}
        contentContainerStyle={{ paddingHorizontal: 20 }}
        renderItem={({ item }) => (
          <InteractiveRow
            leading={<Thumbnail icon="fork-knife-vertical-fill" />}
            middle={{
              header: { variant: 'utility-heading', heading: item },
              body: { variant: 'one-line', size: 'sm', content: 'Italian · $$ · 0.2 mi' },
            }}
            onPress={nothing}
          />
        )}
      />
    </View>
  );
}
