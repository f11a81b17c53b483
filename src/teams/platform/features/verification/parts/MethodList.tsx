import { LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { iconOf } from './method-icons';

export interface MethodRow {
  method: string;
  label: string;
  /** Where the code would go. */
  note?: string;
}

interface Props {
  rows: MethodRow[];
  onChoose: (method: string) => void;
  isDisabled?: boolean;
  /** In a sheet, which is a surface already. */
  isFlat?: boolean;
}

/** The ways to prove it, one a row. */
export function MethodList({ rows, onChoose, isDisabled = false, isFlat = false }: Props) {
  const list = rows.map(({ method, label, note }) => (
    <LinkRow
      key={method}
      icon={iconOf(method)}
      title={label}
      note={note}
      mask="note"
      isDisabled={isDisabled}
      onPress={() => onChoose(method)}
    />
  ));
  return isFlat ? <Rows>{list}</Rows> : <RowGroup>{list}</RowGroup>;
}
