import { Divider } from '@kit/layout/Divider';
import { Rows } from '@kit/screen/rows';
import { Children, type ReactNode } from 'react';
import { View } from 'react-native';
import { Progressive } from './Progressive';

const ROWS_AT_ONCE = 20;

/** `Rows` for a list that may be long and stands among other sections. */
export function ProgressiveRows({ children }: { children: ReactNode }) {
  const rows = Children.toArray(children);
  const groups = Array.from({ length: Math.ceil(rows.length / ROWS_AT_ONCE) }, (_, index) =>
    rows.slice(index * ROWS_AT_ONCE, (index + 1) * ROWS_AT_ONCE),
  );
  return (
    <View>
      <Progressive initialCount={1}>
        {groups.map((group, index) => (
          <View key={index}>
            {index > 0 && <Divider />}
            <Rows>{group}</Rows>
          </View>
        ))}
      </Progressive>
    </View>
  );
}
