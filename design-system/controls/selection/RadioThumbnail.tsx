import { SelectionThumbnail, type SelectionThumbnailProps } from './SelectionThumbnail';

export default function RadioThumbnail(props: SelectionThumbnailProps) {
  return <SelectionThumbnail {...props} role="radio" />;
}
