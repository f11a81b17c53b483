/*
 * Lays out the gallery page that puts the blur, overlay and image components through their
 * variants. Plain arrays and one object of prop sets drive the first groups: each entry is mapped
 * to a small picture with the component drawn over it, and the entry's own name doubles as React
 * key and caption. The last group is written out by hand, since each picture there needs different
 * props. Nothing on the page holds state.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { ChromeMaterial } from '../../chrome/ChromeMaterial';
import { ChromeOnMaterial } from '../../chrome/ChromeOnMaterial';
import { ChromeOverlay, type ChromeOverlayFrost, type ChromeOverlayVariant } from '../../chrome/ChromeOverlay';
import { CoreBlurView } from '../../chrome/CoreBlurView';
import { CoreImageSvg } from '../../images/CoreImageSvg';
import { Image } from '../../images/Image';
import { ImageBackground } from '../../images/ImageBackground';
import { Box } from '../../styles/Box';
import type { Thickness } from '../../tokens/materials';
import { Label } from '../../typography/families';
import { dining, fitness } from '../controls/pictures/addresses';
import { Specimen } from '../frame/Specimen';

/**
 * The type rejects a name that is not a Thickness, but it does not demand a complete list. A
 * thickness added to the tokens appears on the page only once it is added here too.
 */
const thicknesses: Thickness[] = ['sheer', 'ultrathin', 'thin', 'regular', 'thick', 'ultrathick', 'solid'];
const overlays: ChromeOverlayVariant[] = ['darken', 'vibrancy'];
const frosts: ChromeOverlayFrost[] = ['none', 'ultra-light', 'light', 'medium'];
/**
 * The keys are shown as captions and the values are spread as props into ChromeOnMaterial. The
 * first entry is empty, so that control gets neither flag and shows its defaults.
 */
const states = { 'at rest': {}, selected: { isSelected: true }, disabled: { isDisabled: true } };

/** Something with edges, so that a blur shows. */
function Scene({ children }: { children: ReactNode }) {
  // The navy block comes before the children, so whatever is passed in is painted over both it and
  // the photo. The fixed size with hidden overflow keeps an overlay inside the rounded picture.
  return (
    <ImageBackground source={{ uri: dining }} style={{ width: 104, height: 72, borderRadius: 12, overflow: 'hidden' }}>
      <View style={{ position: 'absolute', left: 20, top: 14, width: 28, height: 44, backgroundColor: '#101C52' }} />
      {children}
    </ImageBackground>
  );
}

export default function Materials() {
  // Two overlay variants by four frosts give eight scenes, in two groups of four. In the last
  // group the source "data:image/png,broken" holds no decodable picture, so that tile shows what
  // Image does when loading fails. Keep it broken.
  return (
    <>
      <Specimen title="Materials by thickness" isRow>
        {thicknesses.map((thickness) => (
          <View key={thickness} style={{ gap: 4 }}>
            <Scene>
              <View style={{ margin: 8, flex: 1 }}>
                <ChromeMaterial thickness={thickness} style={{ borderRadius: 8 }} />
              </View>
            </Scene>
            <Label.Xs>{thickness}</Label.Xs>
          </View>
        ))}
      </Specimen>
      <Specimen title="Controls on a material" isRow>
        {Object.entries(states).map(([name, state]) => (
          <Scene key={name}>
            <View style={{ margin: 'auto' }}>
              <ChromeMaterial thickness="thick" />
              <ChromeOnMaterial {...state}>
                <Label.Xs style={{ paddingHorizontal: 12, paddingVertical: 8 }}>{name}</Label.Xs>
              </ChromeOnMaterial>
            </View>
          </Scene>
        ))}
      </Specimen>
      {overlays.map((variant) => (
        <Specimen key={variant} title={`Behind a sheet, ${variant}`} isRow>
          {frosts.map((frost) => (
            <Scene key={frost}>
              <ChromeOverlay variant={variant} frost={frost} />
              <Label.Xs color="visual/foreground/content/on-scrim-black" style={{ padding: 8 }}>
                {frost}
              </Label.Xs>
            </Scene>
          ))}
        </Specimen>
      ))}
      <Specimen title="Pictures">
        <ImageBackground
          source={{ uri: fitness }}
          style={{ height: 120, borderRadius: 16, overflow: 'hidden', padding: 12, alignItems: 'flex-start' }}
        >
          <CoreBlurView style={{ borderRadius: 999, paddingHorizontal: 12, paddingVertical: 6 }}>
            <Label.Sm>3X points</Label.Sm>
          </CoreBlurView>
        </ImageBackground>
        <Image source={dining} behavior="fill-horizontal" variant="16:9" skeletonBorderRadius={16} />
        <Box flexDirection="row" gap="between-md">
          <Image source={fitness} width={72} height={72} skeletonBorderRadius={12} />
          <Image source={fitness} variant="3:2" orientation="portrait" width={48} skeletonBorderRadius={12} />
          <Image source="data:image/png,broken" width={72} height={72} skeletonBorderRadius={12} />
          <CoreImageSvg uri={dining} width={72} height={72} />
        </Box>
      </Specimen>
    </>
  );
}
