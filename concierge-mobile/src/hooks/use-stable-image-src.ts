import { useEffect, useState } from 'react';

export interface ImageSize {
  width: number;
  height: number;
}

/** May return an operation that cancels the load. */
export type ImageSizeLoader = (
  src: string,
  handlers: { onSuccess: (size: ImageSize) => void; onError: () => void },
) => unknown;

const knownSizes = new Map<string, ImageSize>();

/** Keeps showing the last image until the size of the next source is known, so that the row doesn't jump. */
export function useStableImageSrc(src: string, loadSize: ImageSizeLoader) {
  const [image, setImage] = useState(() => ({ src, dims: knownSizes.get(src) ?? null, loadError: false }));

  useEffect(() => {
    let isCurrent = true;
    const show = (dims: ImageSize) => {
      knownSizes.set(src, dims);
      if (isCurrent) setImage((held) => (held.src === src && held.dims ? held : { src, dims, loadError: false }));
    };
    const fail = () => isCurrent && setImage((held) => (held.dims ? held : { src, dims: null, loadError: true }));
    const known = knownSizes.get(src);
    const cancel = known ? show(known) : loadSize(src, { onSuccess: show, onError: fail });
    return () => {
      isCurrent = false;
      if (typeof cancel === 'function') cancel();
    };
  }, [src, loadSize]);

  return image;
}
