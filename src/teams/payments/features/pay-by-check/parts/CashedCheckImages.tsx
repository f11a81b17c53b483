import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ImageViewer, type ViewerImage } from '@kit/images/ImageViewer';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { showErrorBanner } from '@kit/toasts/banners';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { savePdf } from '@platform/pdf';
import { useState } from 'react';
import {
  type CashedCheckImage,
  type CashedCheckSide,
  isPdfCashedCheckImage,
  useCashedCheckImage,
} from '../use-cashed-check-image';

const NOTES: Record<CashedCheckSide['status'], string | undefined> = {
  idle: undefined,
  revealed: undefined,
  loading: 'Loading…',
  error: 'We couldn’t load this image. Tap to try again.',
  unavailable: 'No image available',
};

const bytesOf = (dataUrl: string) =>
  Uint8Array.from(atob(dataUrl.slice(dataUrl.indexOf(',') + 1)), (character) => character.charCodeAt(0));

export function CashedCheckImages({ id, sides }: { id: string; sides?: { front: boolean; back: boolean } }) {
  const { moveOnTo } = useZelkNavigation();
  const { front, back, revealFront, revealBack } = useCashedCheckImage(id, sides);
  const [shown, setShown] = useState<ViewerImage>();

  async function show(label: string, side: CashedCheckSide, reveal: () => Promise<CashedCheckImage>) {
    // The row's note says why a request failed.
    const image = side.data ?? (await reveal().catch(() => undefined));
    if (!image) return;
    if (!isPdfCashedCheckImage(image)) return setShown({ uri: image.uri, label });
    await savePdf(bytesOf(image.uri), label).then(
      ({ uri }) => moveOnTo('PDFViewer', { pdfPath: uri, title: label }),
      () => showErrorBanner('We couldn’t open this image.'),
    );
  }

  const noteOf = ({ status, error }: CashedCheckSide) =>
    (status === 'error' && getErrorMessage(error)) || NOTES[status];
  const row = (label: string, side: CashedCheckSide, reveal: () => Promise<CashedCheckImage>) => (
    <LinkRow
      icon="image-regular"
      title={label}
      note={noteOf(side)}
      isDisabled={side.status === 'unavailable' || side.status === 'loading'}
      onPress={() => void show(label, side, reveal)}
    />
  );

  return (
    <>
      <RowGroup title="Cashed check">
        {row('Front of check', front, revealFront)}
        {row('Back of check', back, revealBack)}
      </RowGroup>
      {/* The pressed row only changes its note. */}
      <SpokenMessage text={noteOf(front)} />
      <SpokenMessage text={noteOf(back)} />
      <ImageViewer isOpen={shown !== undefined} images={shown ? [shown] : []} onClose={() => setShown(undefined)} />
    </>
  );
}
