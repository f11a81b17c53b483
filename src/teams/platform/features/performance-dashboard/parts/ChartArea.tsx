import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import Svg from 'react-native-svg';

interface Props {
  /** What the drawing says, for those who can't see it. */
  summary: string;
  height: number;
  draw: (width: number) => ReactNode;
}

/** A drawing as wide as the place it is given. */
export function ChartArea({ summary, height, draw }: Props) {
  const [width, setWidth] = useState(0);
  return (
    <View
      role="img"
      aria-label={summary}
      style={{ height }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {width > 0 && (
        <Svg width={width} height={height}>
          {draw(width)}
        </Svg>
      )}
    </View>
  );
}
