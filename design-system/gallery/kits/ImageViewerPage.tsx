/*
 * Shows a grid of photos that open in a full viewer. One list feeds both, so the index of a
 * pressed tile is also the viewer's starting image.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { PressTarget } from '../../controls/press/PressTarget';
import { CoreImage } from '../../images/CoreImage';
import { ImageViewer } from '../../images/ImageViewer';
import { Specimen } from '../frame/Specimen';
import { serviceUrl } from './demo-service';
import { Outcome } from './parts';

/**
 * Each pair becomes an image whose text serves as both accessibility label and caption.
 */
const IMAGES = [
  ['dining/bistro', 'The dining room'],
  ['dish/pasta', 'Handmade pasta'],
  ['dining/terrace', 'The terrace'],
  ['dish/dessert', 'Dessert'],
].map(([motif, label = '']) => ({ uri: serviceUrl(`/pictures/${motif}/lina?w=1200&h=1200`), label, caption: label }));

export default function ImageViewerPage() {
  // Undefined means closed. The first photo has index 0, so test against undefined and not for
  // truthiness.
  const [openIndex, setOpenIndex] = useState<number>();
  return (
    <>
      <Specimen title="Open a photo" isRow>
        {IMAGES.map(({ uri, label }, index) => (
          <PressTarget key={uri} accessibilityLabel={label} onPress={() => setOpenIndex(index)} style={styles.tile}>
            <CoreImage source={{ uri }} style={styles.photo} />
          </PressTarget>
        ))}
      </Specimen>
      <Outcome>Swipe or use the arrows to page. Pinch or double-tap to zoom, then drag to look around.</Outcome>
      <ImageViewer
        isOpen={openIndex !== undefined}
        images={IMAGES}
        initialIndex={openIndex}
        onClose={() => setOpenIndex(undefined)}
      />
    </>
  );
}

/**
 * With a basis of 40% two tiles fit in a row and a third wraps; growing then fills the width.
 */
const styles = StyleSheet.create({
  tile: { flexGrow: 1, flexBasis: '40%', borderRadius: 16 },
  photo: { aspectRatio: 1, borderRadius: 16 },
});
