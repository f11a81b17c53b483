import { useCloseRequest } from '@platform/close-request/use-close-request';
import { holdFocus } from '@platform/focus';
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { ButtonIcon } from '../controls/buttons/ButtonIcon';
import { useScreenInFront } from '../sheets/core/use-screen-in-front';
import { IOSOverlayWrapper } from '../sheets/overlay/ZelkPortal';
import { Box } from '../styles/Box';
import { useZelkSafeInsets } from '../surfaces/insets/safe-insets';
import { ZelkSystemBars } from '../surfaces/ZelkSystemBars';
import { ThemeProvider } from '../theme/ThemeProvider';
import { Body, Label } from '../typography/families';
import { CoreImage } from './CoreImage';
import { PictureRetry } from './PictureRetry';
import { useViewerGestures } from './use-viewer-gestures';

export interface ViewerImage {
  uri: string;
  /** What the image shows, for screen readers. */
  label: string;
  caption?: string;
}

export interface ImageViewerProps {
  isOpen: boolean;
  images: ViewerImage[];
  initialIndex?: number;
  onClose: () => void;
}

const KEY_STEPS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };

/** Full-screen images to page through, zoom and pan: by touch, mouse or keyboard. */
export function ImageViewer({ isOpen, ...props }: ImageViewerProps) {
  const isInFront = useScreenInFront();
  if (!isOpen || !isInFront || props.images.length === 0) return null;
  return (
    <IOSOverlayWrapper>
      <ThemeProvider colorOptions={{ mode: 'dark' }}>
        <ZelkSystemBars />
        <Viewer {...props} />
      </ThemeProvider>
    </IOSOverlayWrapper>
  );
}

function Viewer({ images, initialIndex = 0, onClose }: Omit<ImageViewerProps, 'isOpen'>) {
  const insets = useZelkSafeInsets();
  const dialog = useRef<ComponentRef<typeof View>>(null);
  const [wantedIndex, setIndex] = useState(initialIndex);
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const [aspectRatios, setAspectRatios] = useState<Record<string, number>>({});
  const count = images.length;
  const index = Math.max(0, Math.min(wantedIndex, count - 1));
  const current = images[index] as ViewerImage;

  function goTo(next: number) {
    if (images[next]) setIndex(next);
  }

  const { gesture, trackStyle, zoomStyle, isZoomed, toggleZoom } = useViewerGestures({
    index,
    count,
    width,
    height,
    aspectRatio: aspectRatios[current.uri],
    onPage: goTo,
    onDismiss: onClose,
  });
  useCloseRequest(true, onClose);
  useEffect(() => (dialog.current ? holdFocus(dialog.current, dialog.current) : undefined), []);

  function page(position: number) {
    const image = images[position];
    if (!image) return null;
    const isCurrent = position === index;
    return (
      <View key={position} aria-hidden={!isCurrent} style={[styles.page, { left: position * width, width }]}>
        <Animated.View style={[styles.fill, zoomStyle]}>
          <Picture image={image} onMeasure={(ratio) => setAspectRatios((all) => ({ ...all, [image.uri]: ratio }))} />
        </Animated.View>
      </View>
    );
  }

  // The buttons wrap around, because one that became disabled would drop the keyboard's focus.
  const step = (by: number) => goTo((index + by + count) % count);
  const keys = { onKeyDown: ({ key }: { key: string }) => step(KEY_STEPS[key] ?? 0) } as object;

  return (
    <View
      ref={dialog}
      role="dialog"
      aria-modal
      aria-label="Photo viewer"
      tabIndex={-1}
      {...keys}
      onAccessibilityEscape={onClose}
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      style={styles.viewer}
    >
      <GestureDetector gesture={gesture}>
        <View collapsable={false} style={styles.fill}>
          <Animated.View pointerEvents="none" style={[styles.fill, trackStyle]}>
            {width > 0 && [index - 1, index, index + 1].map(page)}
          </Animated.View>
        </View>
      </GestureDetector>

      <View pointerEvents="box-none" style={[styles.bar, { top: insets.top }]}>
        <ButtonIcon icon="x-bold" color="secondary" size="medium" accessibilityLabel="Close" onPress={onClose} />
        <View pointerEvents="none" style={styles.fill} />
        <ButtonIcon
          icon={isZoomed ? 'minus-bold' : 'plus-bold'}
          color="secondary"
          size="medium"
          accessibilityLabel={isZoomed ? 'Zoom out' : 'Zoom in'}
          onPress={toggleZoom}
        />
      </View>

      {(count > 1 || Boolean(current.caption)) && (
        <View style={[styles.bar, styles.footer, { paddingBottom: insets.bottom + 16 }]}>
          {count > 1 && <StepButton icon="caret-left-bold" label="Previous photo" onPress={() => step(-1)} />}
          <Box role="status" style={styles.caption}>
            {current.caption ? <Label.Md style={styles.centered}>{current.caption}</Label.Md> : null}
            {count > 1 && (
              <Label.Sm color="visual/foreground/content/on-scrim-black-alternate">{`${index + 1} of ${count}`}</Label.Sm>
            )}
          </Box>
          {count > 1 && <StepButton icon="caret-right-bold" label="Next photo" onPress={() => step(1)} />}
        </View>
      )}
    </View>
  );
}

const StepButton = ({ icon, label, onPress }: { icon: string; label: string; onPress: () => void }) => (
  <ButtonIcon icon={icon} color="secondary" size="medium" accessibilityLabel={label} onPress={onPress} />
);

function Picture({ image, onMeasure }: { image: ViewerImage; onMeasure: (aspectRatio: number) => void }) {
  const [failedUri, setFailedUri] = useState<string>();
  if (failedUri === image.uri) {
    return (
      <>
        <Body.Md style={styles.failure}>We couldn’t load this photo.</Body.Md>
        <PictureRetry onRetry={() => setFailedUri(undefined)} />
      </>
    );
  }
  return (
    <CoreImage
      source={{ uri: image.uri }}
      accessibilityLabel={image.label}
      resizeMode="contain"
      useDynamicSizing={false}
      // Keeps the detail that zooming reveals.
      allowDownscaling={false}
      onLoad={({ source }) => onMeasure(source.width / source.height)}
      onError={() => setFailedUri(image.uri)}
      style={styles.fill}
    />
  );
}

const styles = StyleSheet.create({
  viewer: { ...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: '#000', outlineWidth: 0 },
  fill: { flex: 1 },
  page: { position: 'absolute', top: 0, bottom: 0, overflow: 'hidden' },
  bar: { position: 'absolute', left: 0, right: 0, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  footer: { bottom: 0, backgroundColor: '#000000B3' },
  caption: { flex: 1, alignItems: 'center', gap: 2 },
  centered: { textAlign: 'center' },
  failure: { margin: 'auto' },
});
