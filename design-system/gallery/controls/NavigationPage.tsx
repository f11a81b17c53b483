/*
 * Shows the back, close, floating and concierge buttons, alone, over a picture and with menus. The
 * page keeps no state: presses, menu choices and the custom way back go to one empty function, so
 * the looks can be tried without a real destination.
 */
import { View } from 'react-native';
import { BackButton } from '../../controls/navigation-buttons/BackButton';
import { ButtonNavigation } from '../../controls/navigation-buttons/ButtonNavigation';
import { FloatingBackButton } from '../../controls/navigation-buttons/FloatingBackButton';
import { CoreImage } from '../../images/CoreImage';
import { Specimen } from '../frame/Specimen';
import { dining } from './pictures/addresses';

const nothing = () => {};
/**
 * The const assertion makes this a readonly tuple with literal variants. A readonly tuple can't be
 * assigned to a mutable array type, so each menu button gets a spread copy.
 */
const menu = [
  { id: 'home', label: '48 Alder Court, 5B', variant: 'select-check' },
  { id: 'parents', label: '12 Mill Lane', variant: 'select-check' },
] as const;

export default function NavigationPage() {
  // The picture and its frame share a height of 180, and the frame clips its overflow, which
  // rounds the picture's corners. The back button comes after the picture so that it is drawn over
  // it. The empty alt marks the picture as decoration.
  return (
    <>
      <Specimen title="Back and close" isRow>
        <BackButton onPress={nothing} />
        <BackButton isSheet accessibilityLabel="Close" onPress={nothing} />
        <BackButton override={{ icon: 'arrow-left-regular', treatment: 'ghost' }} onPress={nothing} />
        <BackButton isDisabled onPress={nothing} />
      </Specimen>
      <Specimen title="Over a picture">
        <View style={{ height: 180, borderRadius: 16, overflow: 'hidden' }}>
          <CoreImage source={{ uri: dining }} style={{ width: '100%', height: 180 }} alt="" />
          <FloatingBackButton customGoBack={nothing} forceModalInsets />
        </View>
      </Specimen>
      <Specimen title="Floating" isRow>
        <ButtonNavigation icon="magnifying-glass-regular" accessibilityLabel="Search" onPress={nothing} />
        <ButtonNavigation icon="sparkle-regular" hasGlow accessibilityLabel="For you" onPress={nothing} />
        <ButtonNavigation
          variant="menu"
          icon="house-simple-fill"
          content="Home"
          menuData={[...menu]}
          onMenuSelect={nothing}
        />
        <ButtonNavigation
          variant="menu"
          icon="map-pin-fill"
          treatment="surface"
          accessibilityLabel="Places"
          menuData={[...menu]}
        />
        <ButtonNavigation icon="x-bold" isDisabled accessibilityLabel="Close" onPress={nothing} />
      </Specimen>
      <Specimen title="Concierge" isRow>
        <ButtonNavigation variant="ai" icon="call-bell-fill" content="Ask Concierge" onPress={nothing} />
        <ButtonNavigation
          variant="ai"
          icon="call-bell-fill"
          content="Ask Concierge"
          message="A table for two at Osteria Lina is free at 7:30"
          showBorderAnim
          onPress={nothing}
        />
      </Specimen>
    </>
  );
}
