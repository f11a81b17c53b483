/*
 * Fetches the images of a cashed check, one side at a time, and turns each into a data URL that
 * can be shown. Each side has its own `useSide` with its own state, so one can fail or load
 * without touching the other. Nothing is fetched until a `reveal` is called, which both updates
 * the state and returns the image to its caller.
 */
import { useLazyGetCashedCheckImageQuery } from '@core/features/payment-history/requests';
import { isNotFound } from '@core/services/errors/error-checks';
import type { CheckSide } from '@platform/check-capture';
import { useState } from 'react';

export interface CashedCheckImage {
  blob: Blob;
  mimeType: string;
  /** The whole file as a data URL. */
  uri: string;
}

export interface CashedCheckSide {
  status: 'idle' | 'loading' | 'revealed' | 'error' | 'unavailable';
  /**
   * May be there in other states than `revealed`: an earlier image stays during a new request and
   * after its failure.
   */
  data?: CashedCheckImage;
  error?: unknown;
}

export const isPdfCashedCheckImage = (data?: Pick<CashedCheckImage, 'mimeType'>) =>
  data?.mimeType === 'application/pdf';

const readImage = (blob: Blob) =>
  new Promise<CashedCheckImage>((resolve, reject) => {
    const reader = new FileReader();
    // `onloadend` fires after a failure too. The result is then null, so the promise rejects
    // instead of staying open.
    reader.onloadend = () => {
      if (typeof reader.result === 'string') resolve({ blob, mimeType: blob.type, uri: reader.result });
      else reject(new Error('Unable to read cashed check image data'));
    };
    reader.readAsDataURL(blob);
  });

function useSide(id: string, side: CheckSide, exists: boolean) {
  const [fetchImage] = useLazyGetCashedCheckImageQuery();
  const [requested, setRequested] = useState<CashedCheckSide>();
  // Before the first request, and again after a reset, the state follows from `exists` alone.
  const state: CashedCheckSide = requested ?? { status: exists ? 'idle' : 'unavailable' };

  function reveal(): Promise<CashedCheckImage> {
    setRequested((known) => ({ data: known?.data, status: 'loading' }));
    return fetchImage({ id, side })
      .unwrap()
      .then(readImage)
      .then(
        (data) => {
          setRequested({ data, status: 'revealed' });
          return data;
        },
        (error: unknown) => {
          // A 404 means that there is no such image, which is told apart from a failure that may
          // pass.
          const status = isNotFound(error) ? 'unavailable' : 'error';
          setRequested((known) => ({ data: known?.data, error, status }));
          // Thrown again, so that the caller's promise fails as well and has to be handled there.
          throw error;
        },
      );
  }

  return { state, reveal, reset: () => setRequested(undefined) };
}

/** The bank's scans of a cashed check. They show account numbers, so each side is only fetched on request. */
export function useCashedCheckImage(id: string, sides: { front?: boolean; back?: boolean } = {}) {
  // Only an explicit `false` rules a side out. With `{ front: false }` the front starts as
  // `unavailable` and the back as `idle`.
  const front = useSide(id, 'front', sides.front !== false);
  const back = useSide(id, 'back', sides.back !== false);
  return {
    front: front.state,
    back: back.state,
    errorFront: front.state.error,
    errorBack: back.state.error,
    isLoadingFront: front.state.status === 'loading',
    isLoadingBack: back.state.status === 'loading',
    revealFront: front.reveal,
    revealBack: back.reveal,
    reset() {
      front.reset();
      back.reset();
    },
  };
}
