import { FONT } from '@kit/tokens/typography';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Line, Rect, Text } from 'react-native-svg';

const INK = '#2b2620';
const FAINT = '#8a8072';
const HIGHLIGHT = '#f3e3bd';

interface Props {
  payee?: string;
  memo?: string;
}

const label = { fontFamily: FONT.semibold, fontSize: 7, fill: FAINT };
const entry = { fontFamily: FONT.semibold, fontSize: 10, fill: INK };

/** Paper keeps its colors in dark mode. */
const Check = ({ payee, memo, children }: Props & { children: ReactNode }) => (
  <View aria-hidden style={styles.frame}>
    <Svg width="100%" height="100%" viewBox="0 0 320 140">
      <Rect width={320} height={140} rx={10} fill="#fdfaf3" />
      {children}
      <Text x={16} y={28} {...entry} fontSize={14}>
        zelk
      </Text>
      <Text x={16} y={48} {...label}>
        PAY TO THE ORDER OF
      </Text>
      <Text x={16} y={64} {...entry}>
        {payee}
      </Text>
      <Line x1={16} x2={240} y1={69} y2={69} stroke={FAINT} />
      <Rect x={252} y={50} width={52} height={20} rx={3} fill="none" stroke={FAINT} />
      <Text x={257} y={64} {...entry}>
        $
      </Text>
      <Text x={16} y={100} {...label}>
        MEMO
      </Text>
      <Text x={16} y={116} {...entry}>
        {memo}
      </Text>
      <Line x1={16} x2={224} y1={121} y2={121} stroke={FAINT} />
      <Line x1={240} x2={304} y1={121} y2={121} stroke={FAINT} />
    </Svg>
  </View>
);

export const CheckPayableSvg = (props: Props) => (
  <Check {...props}>
    <Rect x={10} y={37} width={236} height={37} rx={5} fill={HIGHLIGHT} />
  </Check>
);

export const CheckMemoSvg = (props: Props) => (
  <Check {...props}>
    <Rect x={10} y={89} width={220} height={37} rx={5} fill={HIGHLIGHT} />
  </Check>
);

const styles = StyleSheet.create({
  frame: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 360,
    aspectRatio: 320 / 140,
    borderRadius: 11,
    boxShadow: '0 0 6px rgba(0, 0, 0, 0.12)',
  },
});
