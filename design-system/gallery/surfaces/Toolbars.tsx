/*
 * Shows toolbars, headers, footers and rails, set in bordered frames in place of the edges of a
 * real screen. The navigation buttons are built once and shared by the specimens, and their
 * presses do nothing. Only the scrolling specimen carries live data: its scroll view writes the
 * offset to a shared value, and its toolbar reads the same value to bring in the title.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { Button } from '../../controls/buttons/Button';
import { ButtonIcon } from '../../controls/buttons/ButtonIcon';
import { Icon } from '../../icons/Icon';
import { AnimatedScrollView } from '../../surfaces/headers/AnimatedScrollView';
import { Header } from '../../surfaces/headers/Header';
import { PaneBody } from '../../surfaces/screens/PaneBody';
import { PressableRow } from '../../surfaces/screens/PressableRow';
import { RailFloating } from '../../surfaces/screens/RailFloating';
import { ScreenFooter } from '../../surfaces/screens/ScreenFooter';
import { ScreenHeading } from '../../surfaces/screens/ScreenHeading';
import { ToolbarElevated } from '../../surfaces/toolbar/ToolbarElevated';
import { ZelkSystemBars } from '../../surfaces/ZelkSystemBars';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Body, Heading } from '../../typography/families';
import { Specimen } from '../frame/Specimen';

const nothing = () => {};
/**
 * Serve as both the row texts and their keys, so they must stay distinct.
 */
const months = ['December', 'November', 'October', 'September', 'August', 'July'];
/**
 * Keeps a toolbar in the layout of its Frame, which has no height of its own and would not grow
 * around an absolutely placed child. `as const` is needed because a widened `string` does not fit
 * the style type.
 */
const flow = { position: 'relative' } as const;
const back = <ButtonIcon icon="caret-left-bold" color="harmony" accessibilityLabel="Back" onPress={nothing} />;
const close = <ButtonIcon icon="x-bold" color="harmony" accessibilityLabel="Close" onPress={nothing} />;

/**
 * The second centred toolbar pairs a long title, held to one line, with an action on both sides,
 * to show how the title gives way. The older scrolling screen and the pane sit in boxes of fixed
 * height, since a Frame grows with its content and would leave them nothing to scroll within.
 * RailFloating comes after PaneBody in the same box, so it is painted above it where they overlap.
 */
export default function Toolbars() {
  return (
    <>
      <ZelkSystemBars />
      <Specimen title="Centred">
        <Frame>
          <ToolbarElevated mainContent={<Heading.Xs>{'Review and pay'}</Heading.Xs>} actionLeft={back} style={flow} />
        </Frame>
        <Frame>
          <ToolbarElevated
            mainContent={<Heading.Xs numberOfLines={1}>{'Osteria Lina by the old harbour bridge'}</Heading.Xs>}
            actionLeft={back}
            actionRight={close}
            behavior="spacious"
            hasBorder
            hasBackground
            hasNotch
            style={flow}
          />
        </Frame>
      </Specimen>
      <Specimen title="Left">
        <Frame>
          <ToolbarElevated
            alignment="left"
            mainContent={<Heading.Lg>{'Wallet'}</Heading.Lg>}
            actionRight={<Button content="Add" leftIcon="plus-bold" size="small" color="secondary" onPress={nothing} />}
            style={flow}
          />
        </Frame>
      </Specimen>
      <Specimen title="The title comes in as the content scrolls">
        <Scrolling />
      </Specimen>
      <Specimen title="Older header, heading and footer">
        <Frame>
          <Header title="Documents" rightElement={<Icon token="question-circle-regular" />} />
          <ScreenHeading>{'Upcoming classes'}</ScreenHeading>
          <ScreenFooter>
            <Button content="Book a class" size="large" behavior="fill" onPress={nothing} />
          </ScreenFooter>
        </Frame>
      </Specimen>
      <Specimen title="Older scrolling screen">
        <Frame>
          <View style={{ height: 260 }}>
            <AnimatedScrollView title="Order history">
              {months.map((month) => (
                <PressableRow key={month} onPress={nothing}>
                  <Icon token="receipt-regular" />
                  <Body.Md>{month}</Body.Md>
                </PressableRow>
              ))}
            </AnimatedScrollView>
          </View>
        </Frame>
      </Specimen>
      <Specimen title="Pane with a floating rail">
        <Frame>
          <View style={{ height: 280 }}>
            <PaneBody variant="base" style={{ paddingHorizontal: 20 }}>
              <Heading.Sm>{'Move-in checklist'}</Heading.Sm>
              <Body.Md>
                {'Take pictures of every room before you unpack. They settle questions when you move out.'}
              </Body.Md>
              <Body.Md>{'You can add more until January 31.'}</Body.Md>
            </PaneBody>
            <RailFloating treatment="material">
              <Button content="Add pictures" onPress={nothing} />
            </RailFloating>
          </View>
        </Frame>
      </Specimen>
    </>
  );
}

/**
 * The title appears twice: as a heading that scrolls away with the content and in the toolbar,
 * which brings its own in. The rows must be taller than the view for that: their padding alone is
 * 12 × 20 = 240 against a height of 200. They count down, so index 0 gives month 12 and index 11
 * gives month 1.
 */
function Scrolling() {
  // A shared value and not state, so scrolling does not render the component again with each
  // event.
  const scrollY = useSharedValue(0);
  // Runs as a worklet on the UI thread and works only on an animated component, hence
  // `Animated.ScrollView`. The throttle of 16 asks for about one event every 16 ms, close to 60 a
  // second.
  const onScroll = useAnimatedScrollHandler((event) => {
    scrollY.set(event.contentOffset.y);
  });
  return (
    <Frame>
      <ToolbarElevated
        isAnimated
        scrollY={scrollY}
        mainContent={<Heading.Xs>{'Payments'}</Heading.Xs>}
        actionLeft={back}
        style={flow}
      />
      <Animated.ScrollView onScroll={onScroll} scrollEventThrottle={16} tabIndex={0} style={{ height: 200 }}>
        <ScreenHeading>{'Payments'}</ScreenHeading>
        {Array.from({ length: 12 }, (_, month) => (
          <Body.Md key={month} style={{ paddingHorizontal: 20, paddingVertical: 10 }}>
            {`Rent, ${12 - month}/2026`}
          </Body.Md>
        ))}
      </Animated.ScrollView>
    </Frame>
  );
}

/** A piece of a screen. */
function Frame({ children }: { children: ReactNode }) {
  // View styles take real colours and not token names, so they are read from the theme here. The
  // hidden overflow clips square toolbars to the rounded corners.
  const { color } = useZelkTheme().newTheme;
  return (
    <View
      style={{
        overflow: 'hidden',
        borderRadius: 16,
        borderWidth: 1,
        borderColor: color['element/foreground/contour/divider'],
        backgroundColor: color['element/background/section'],
      }}
    >
      {children}
    </View>
  );
}
