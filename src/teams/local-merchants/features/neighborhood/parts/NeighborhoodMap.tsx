import { useId } from 'react';
import { StyleSheet } from 'react-native';
import { Defs, FeColorMatrix, Filter, G, LinearGradient, Path, Rect, Stop, Svg } from 'react-native-svg';
import { DOWNWARDS, FAINT_GREY, FRAME, GROUND, PARK, RIVER, STREETS, WHOLE } from './neighborhood-picture';

/** The picture behind the member's neighborhood. */
export function NeighborhoodMap({ background }: { background: string }) {
  const id = useId().replace(/[^\w]/g, '');
  return (
    <Svg style={StyleSheet.absoluteFill} {...FRAME}>
      <Defs>
        <Filter id={`${id}-faint`}>
          <FeColorMatrix type="matrix" values={FAINT_GREY} />
        </Filter>
        <LinearGradient id={`${id}-fade`} {...DOWNWARDS}>
          <Stop offset="0" stopColor={background} stopOpacity="0" />
          <Stop offset="1" stopColor={background} stopOpacity="0.9" />
        </LinearGradient>
      </Defs>
      <G filter={`url(#${id}-faint)`}>
        <Rect {...WHOLE} fill={GROUND} />
        <Path {...RIVER} />
        <Rect {...PARK} />
        <Path {...STREETS} />
      </G>
      <Rect {...WHOLE} fill={`url(#${id}-fade)`} />
    </Svg>
  );
}
