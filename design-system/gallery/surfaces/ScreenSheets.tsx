/*
 * Sets sheets inside small framed screens, so they can be looked at within a gallery page instead
 * of over it. The exports share that frame and the sample text, and differ in how the sheet stands
 * in it: moving between two heights, peeking, or covering everything.
 */
import { type ReactNode, useRef } from 'react';
import { View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { BackButton } from '../../controls/navigation-buttons/BackButton';
import type { SheetHandle } from '../../sheets/core/types';
import { RailAction } from '../../sheets/RailAction';
import { SheetCover } from '../../sheets/SheetCover';
import { SheetDraggable, SheetPeeking } from '../../sheets/SheetDraggable';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Body, Heading } from '../../typography/families';

const nothing = () => {};
const words = 'Handmade pasta two minutes from your building. You earn 3X points on every visit.';

/** A small screen with a sheet of its own. */
function Screen({ children }: { children: ReactNode }) {
  // The fixed height gives the sheets a screen to measure against, and the hidden overflow cuts
  // off what reaches below it, which would otherwise show over the next specimen.
  const { color } = useZelkTheme().newTheme;
  return (
    <View
      style={{
        height: 320,
        overflow: 'hidden',
        borderRadius: 16,
        backgroundColor: color['element/background/container-high'],
      }}
    >
      {children}
    </View>
  );
}

/**
 * The sheet rests at 96 or 240 of the 320 available and starts at the lower. It cannot be
 * dismissed, so a press on the backdrop is set to return it to index 0.
 */
export function Draggable() {
  // Null until the sheet has mounted, hence the optional call in the button.
  const sheet = useRef<SheetHandle>(null);
  return (
    <Screen>
      <View style={{ padding: 20 }}>
        <Button content="Rides" size="small" onPress={() => sheet.current?.expand()} />
      </View>
      <SheetDraggable
        ref={sheet}
        index={0}
        dismissible={false}
        snapPoints={[96, 240]}
        backdropSnapToIndex={0}
        accessibilityLabel="Rides"
      >
        <Heading.Sm>{'Where to?'}</Heading.Sm>
        <Body.Md style={{ marginTop: 12 }}>{words}</Body.Md>
      </SheetDraggable>
    </Screen>
  );
}

export function Peeking() {
  return (
    <Screen>
      <SheetPeeking accessibilityLabel="Your table" actionRails={<RailAction leftButton={{ content: 'Book' }} />}>
        <Heading.Sm>{'Your table'}</Heading.Sm>
        <Body.Md style={{ marginTop: 12 }}>{words}</Body.Md>
      </SheetPeeking>
    </Screen>
  );
}

/**
 * Both actions get the empty function, so the cover stays in place as a still specimen.
 */
export function Cover() {
  return (
    <Screen>
      <SheetCover
        toolbar={{
          mainContent: <Heading.Xs>{'Balance transfer'}</Heading.Xs>,
          actionLeft: <BackButton isSheet accessibilityLabel="Close" onPress={nothing} />,
        }}
        actionRails={<RailAction hasBorder leftButton={{ content: 'Continue', onPress: nothing }} />}
      >
        <Body.Md>{words}</Body.Md>
      </SheetCover>
    </Screen>
  );
}
