import { type SyntheticEvent, useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PictureProps } from './Picture';
import { PictureRetry } from './PictureRetry';

/** The bundler gives a browser the addresses of the app's own pictures, where a phone gets numbers. */
function toAddress(source: PictureProps['source']): string | undefined {
  if (typeof source === 'string') return source;
  return typeof source === 'object' && 'uri' in source ? source.uri : undefined;
}

type Position = Exclude<PictureProps['contentPosition'], string>;

const toLength = (value: string | number = '50%') => (typeof value === 'number' ? `${value}px` : value);

function toObjectPosition(position: Position) {
  const { top, bottom, left, right }: Record<string, string | number | undefined> = { ...position };
  const across = right === undefined ? `left ${toLength(left)}` : `right ${toLength(right)}`;
  const down = bottom === undefined ? `top ${toLength(top)}` : `bottom ${toLength(bottom)}`;
  return `${across} ${down}`;
}

/** Gives every point of a picture that isn't transparent the one color. */
const TintFilter = ({ id, color }: { id: string; color: string }) => (
  <svg width={0} height={0} aria-hidden="true">
    <filter id={id}>
      <feFlood floodColor={color} />
      <feComposite in2="SourceAlpha" operator="atop" />
    </filter>
  </svg>
);

/**
 * The browser loads, fits and keeps pictures by itself. The phones' library would do it once more, and each of the many
 * pictures of a feed or a map would cost ten times the memory.
 */
export function Picture({
  source,
  contentFit,
  contentPosition,
  transition,
  tintColor,
  blurRadius,
  draggable,
  priority,
  recyclingKey,
  alt,
  accessibilityLabel,
  onLoad,
  onLoadEnd,
  onError,
  style,
  ...view
}: PictureProps) {
  const uri = toAddress(source);
  const [state, setState] = useState({ uri, isLoaded: false, hasFailed: false });
  // Without a key the picture before stays until this one has come, and this one takes its place at once.
  if (state.uri !== uri) setState({ uri, isLoaded: state.isLoaded && !recyclingKey, hasFailed: false });
  const tintId = useId();

  function finish({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
    if (transition) setState({ uri, isLoaded: true, hasFailed: false });
    const { currentSrc, naturalWidth, naturalHeight } = currentTarget;
    onLoad?.({
      cacheType: 'none',
      source: { url: currentSrc, width: naturalWidth, height: naturalHeight, mediaType: null },
    });
    onLoadEnd?.();
  }
  function fail() {
    setState({ uri, isLoaded: false, hasFailed: true });
    onError?.({ error: `Failed to load image from url: ${uri}` });
    onLoadEnd?.();
  }

  const filters = [tintColor && `url(#${tintId})`, blurRadius && `blur(${blurRadius}px)`].filter(Boolean);
  return (
    <View {...view} style={[styles.box, style as object]}>
      {tintColor && <TintFilter id={tintId} color={tintColor} />}
      {state.hasFailed && <PictureRetry onRetry={() => setState({ uri, isLoaded: false, hasFailed: false })} />}
      {uri && !state.hasFailed && (
        <img
          key={recyclingKey}
          alt={accessibilityLabel ?? alt}
          draggable={draggable}
          loading="lazy"
          fetchPriority={priority && priority !== 'normal' ? priority : 'auto'}
          src={uri}
          onLoad={finish}
          onError={fail}
          style={{
            position: 'absolute',
            top: 0,
            left: 0,
            width: '100%',
            height: '100%',
            objectFit: contentFit,
            objectPosition: typeof contentPosition === 'string' ? contentPosition : toObjectPosition(contentPosition),
            filter: filters.join(' ') || undefined,
            ...(transition && { opacity: state.isLoaded ? 1 : 0, transition: `opacity ${transition}ms linear` }),
          }}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: 'hidden' } });

/** Loads pictures into the cache before they are shown. */
export async function prefetch(urls: string | string[]): Promise<boolean> {
  const loads = [urls].flat().map((url) => {
    const picture = new Image();
    picture.src = url;
    return picture.decode();
  });
  return Promise.all(loads).then(
    () => true,
    () => false,
  );
}
