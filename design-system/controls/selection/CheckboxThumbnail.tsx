import { SelectionThumbnail, type SelectionThumbnailProps } from './SelectionThumbnail';

export default function CheckboxThumbnail(props: SelectionThumbnailProps) {
  return <SelectionThumbnail {...props} role="checkbox" />;
}
