import { ResultPage } from './ResultPage';

interface Props {
  header: string;
  body: string;
  onClose: () => void;
  closeCtaText?: string;
}

/** A confirmation without a receipt. */
export const FullscreenSuccess = ({ header, body, onClose, closeCtaText }: Props) => (
  <ResultPage status="success" title={header} text={body} onDone={onClose} doneLabel={closeCtaText} />
);
