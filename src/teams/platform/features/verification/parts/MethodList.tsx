import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { Card } from '@kit/surfaces/cards/Card';
import { Body, Label } from '@kit/typography/families';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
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
  const list = rows.map(({ method, label, note }, place) => (
    <Fragment key={method}>
      {place > 0 && <Divider />}
      <InteractiveRow
        leading={<Thumbnail icon={iconOf(method)} />}
        middle={
          <View>
            <Label.Md>{label}</Label.Md>
            {note && <Body.Xs color="element/foreground/content/on-surface-alternate">{note}</Body.Xs>}
          </View>
        }
        trailing={<Icon token="caret-right-regular" size="content-xs" />}
        isDisabled={isDisabled}
        onPress={() => onChoose(method)}
      />
    </Fragment>
  ));
  if (isFlat) return <View>{list}</View>;
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <View style={styles.flush}>{list}</View>
    </Card>
  );
}

const styles = StyleSheet.create({ flush: { marginVertical: -12 } });
